// Runs the scripts of a new player's first minutes, on the test clock.

#include "app/program/Script.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Scheduler.h"
#include "foundation/utilities/PseudoRandom.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/game/GameTest.h"

namespace {

struct Evening {
    int width;
    int height;
    /// The random seed of the drawn cards.
    int seed;
};

class FirstEveningTest : public testing::WithParamInterface<Evening>, public GameTest {
protected:
    FirstEveningTest() : GameTest(GetParam().width, GetParam().height) {}

    void Follow(std::string_view name) {
        const TaskHandle script =
            Scheduler::Start(Script::Play(std::move(*Script::Parse(*Files::ReadText(InScripts(name), 1 << 20)))));
        ASSERT_TRUE(PlayUntil([&] { return script->IsDone(); }, 600));
        ASSERT_THAT(log.Errors(), testing::IsEmpty());
    }
};

TEST_P(FirstEveningTest, TheScriptsFinishTheTutorialAndWinTheFirstLevels) {
    PseudoRandom::SetStartKey(GetParam().seed);
    Start();
    ASSERT_NO_FATAL_FAILURE(Follow("tutorial.txt"));
    EXPECT_EQ(StoredRecord().CurTutorialStep, SavedGame::kTutorialOver);
    EXPECT_EQ(StoredRecord().CurrentLevel, 2);

    Tap("CommonTopBar/Root/Return");
    ASSERT_NO_FATAL_FAILURE(Follow("first_levels.txt"));
    EXPECT_EQ(StoredRecord().CurrentLevel, 6);
    // Three armies at the start, plus 11 cards from nine packs, minus one for the merge in the tutorial. A smaller
    // number proves that there were more merges.
    EXPECT_LT(StoredBoard().size() + StoredBag().size(), 3 + 11 - 1);
}

INSTANTIATE_TEST_SUITE_P(ScreenShapes, FirstEveningTest,
                         testing::Values(Evening{720, 1280, 1}, Evening{720, 1600, 2}, Evening{960, 1280, 3}));

}  // namespace
