// The tour of all screens: once with the real program, then in all screen shapes and languages on the test clock.

#include "app/program/Script.h"
#include "base/Json.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveText.h"
#include "tests/game/screens/ScreenTest.h"
#include "tests/support/RunningProgram.h"

namespace {

constexpr char kTourSave[] = "saves/level37";
constexpr char kTourScript[] = "game_tour.txt";

// Takes the saved record, still as text, out of the settings file in a save folder. The program
// test uses it on the folder after the run, the test on the clock to fetch its starting save.
std::string RecordTextIn(const std::filesystem::path& saveFolder) {
    return (*Json::Parse(*Files::ReadText(saveFolder / "settings.json")))["Vt6_Game_Server_Data"].AsString();
}

// Both tests end here, so the real program and the test clock have to reach the same record. Any
// change to the script or to its save has to be matched by these numbers.
void ExpectTourIsDone(const cspb::SyncData& record) {
    EXPECT_EQ(record.CurrentLevel, 38);
    EXPECT_EQ(record.FlashcardCount, 3);
    EXPECT_EQ(record.WatchAdsCount, 1);
    EXPECT_EQ(record.DiamondResCount, 300 + 20 - 40 - 200);
    // One army for each kind of move: swapped, exchanged for a card, moved, merged on the board, merged from the bag.
    for (const auto& [cell, armyId] : {std::pair{2, 104005}, {17, 103001}, {18, 108003}, {19, 105003}, {25, 109003}})
        EXPECT_EQ(record.Formation.at(cell).ArmyId, armyId) << "on cell " << cell;
}

TEST(GameTourProgramTest, EndsWithAVictory) {
    const TemporaryFolder folder;
    // The program writes to its save folder, so it gets a copy and the save among the scripts
    // stays as it is.
    std::filesystem::copy(InScripts(kTourSave), folder / "save");
    RunningProgram program(folder, {"--size", "180x320", "--script", InScripts(kTourScript)});
    // Stops here if the program failed, with its log as the message, since the record read below
    // would then mean little.
    ASSERT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
    ExpectTourIsDone(**Game::Data::SaveText::Read(RecordTextIn(folder / "save")));
}

/// The screen's width and height, and the language.
using TourScreen = std::tuple<std::pair<int, int>, const char*>;

class GameTourTest : public ScreenTest, public testing::WithParamInterface<TourScreen> {
protected:
    GameTourTest() : ScreenTest(std::get<0>(GetParam()).first, std::get<0>(GetParam()).second) {}
};

TEST_P(GameTourTest, EndsWithAVictory) {
    constexpr double kDaySinceTheSave = 24 * 3600;
    // The save is loaded as if the player came back one day later; the clock has to move before
    // the start.
    clock.Advance(kDaySinceTheSave);
    // Language and record are both stored before Start(), which loads from what is stored.
    Settings::SetString("LOCALIZATION_LANGUAGE_PLAYER_SETTING", std::get<1>(GetParam()));
    Game::Data::LocalCopy::Write(std::nullopt, RecordTextIn(InScripts(kTourSave)));
    Start();

    // At 30 frames a second, the limit of 300 seconds below amounts to 9000 frames.
    frameSeconds = 1.0 / 30;
    Script tour = std::move(*Script::Parse(*Files::ReadText(InScripts(kTourScript))));
    // The script runs as a task alongside the game and advances with the frames that PlayUntil
    // plays.
    const TaskHandle playing = Scheduler::Start(Script::Play(std::move(tour)));
    ASSERT_TRUE(PlayUntil([&] { return playing->IsDone(); }, 300));
    ExpectTourIsDone(StoredRecord());
}

// Three shapes times two languages make six runs of the tour.
INSTANTIATE_TEST_SUITE_P(ShapesAndLanguages, GameTourTest,
                         testing::Combine(testing::Values(std::pair{720, 1280}, std::pair{720, 1600},
                                                          std::pair{960, 1280}),
                                          testing::Values("EnCfg", "ChCfg")));

}  // namespace
