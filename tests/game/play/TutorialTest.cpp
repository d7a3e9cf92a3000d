/*
 * Plays the tutorial through the game's screens and checks where it ends. A turn looks at which
 * instruction is visible and answers it with a tap or a drag; when none appears in time, it
 * presses the button that leads to the next fight. FollowToTheEnd repeats such turns until the
 * step reaches kTutorialOver, then checks the stored record, the screen and the log. The restart
 * tests enter this loop from saved games at steps 0 to 8 on three screen sizes, and the remaining
 * tests each hold one behaviour in place.
 */
#include "battle/fight/FightManager.h"
#include "core/scenes/GameInstance.h"
#include "engine/platform/Screen.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialTip.h"
#include "tests/support/UiTest.h"
#include "tests/support/game/GameTest.h"

using Game::Tutorial::TutorialMgr;
using Game::Tutorial::TutorStep;

namespace {

constexpr const char* kDrawButton = "UILevel/Root/Battle/DrawCard";

/// Follows the instructions of the tutorial's dialogue and hand. Without an instruction, starts the next fight.
class TutorialTest : public GameTest {
protected:
    using GameTest::GameTest;

    int Step() { return game.ServerData().GetCurTutorialStep(); }

    // The limit of 200 turns turns a tutorial that is stuck into a failed expectation instead of
    // an endless loop. A second of play after each turn gives the screen time to react before the
    // next look.
    void FollowToTheEnd() {
        for (int turn = 0; turn < 200 && Step() < SavedGame::kTutorialOver; ++turn) {
            TakeATurn();
            Play(1);
        }
        EXPECT_EQ(StoredRecord().CurTutorialStep, SavedGame::kTutorialOver);
        for (const char* piece : {"TutorDialogue", "TutorHand", "TutorHand3D", "TutorTip"}) EXPECT_FALSE(Shows(piece));
        EXPECT_THAT(log.Errors(), testing::IsEmpty());
    }

private:
    // The order of the checks is the rule here: the dialogue is answered before a hand, and a hand
    // before the ordinary buttons. The buttons are tried after 3.5 seconds without a hand, and the
    // first one within reach is tapped, so a result window is closed before a fight is started.
    void TakeATurn() {
        if (Shows("TutorDialogue")) return Tap(Screen::Size() / 2);
        if (Shows("TutorHand3D")) return TapOnScreen(PointOnTheField());
        if (Shows("TutorHand")) return Step() == 7 ? DragAsShown() : TapOnScreen(PointOf("TutorHand"));
        // The next step shows its hand within this time.
        if (PlayUntil([] { return Shows("TutorHand") || Shows("TutorHand3D"); }, 3.5)) return;
        for (const char* control : {"UILottery/Root/BtnOK", "UISettlement/Root/Button", "UIMainView/Root/Middle/Battle",
                                    Step() == 7 ? "UILevel/Root/Battle/Barracks" : "UILevel/Root/Battle/Confirm"}) {
            if (IsWithinReach(control)) return Tap(control);
        }
    }

    // This hand stands in the world and not on the canvas, so its position has to pass through the
    // main camera to become a point that can be tapped.
    static Vector2 PointOnTheField() {
        return Game::Config::GameInstance::MainCamera()->WorldToScreen(Find("TutorHand3D")->Position()).XY();
    }

    void TapOnScreen(Vector2 point) {
        ASSERT_TRUE(Rect::FromMinSize({}, Screen::Size()).Contains(point)) << "at step " << Step();
        Tap(point);
    }

    /// Repeats the drag that the hand shows.
    void DragAsShown() {
        // The hand repeats its path, so the path is read from its jump back to the start. While it
        // moves by 30 or less between two checks, last follows it. Seen at 100, 120, 140 and then
        // 100, it has jumped by 40: last stays at 140, the hand is at the start again, and the
        // drag goes from 100 to 140.
        Vector2 last = PointOf("TutorHand");
        const auto jumpsBack = [&] {
            const bool jumps = Distance(PointOf("TutorHand"), last) > 30;
            if (!jumps) last = PointOf("TutorHand");
            return jumps;
        };
        ASSERT_TRUE(PlayUntil(jumpsBack));
        Drag(PointOf("TutorHand"), last);
    }
};

struct Restart {
    int step;
    int width;
    int height;
};

class TutorialRestartTest : public testing::WithParamInterface<Restart>, public TutorialTest {
protected:
    // GetParam is static, so it can be read here, before the base that receives the screen size is
    // constructed.
    TutorialRestartTest() : TutorialTest(GetParam().width, GetParam().height) {}
};

TEST_P(TutorialRestartTest, CanBeFinished) {
    const int step = GetParam().step;
    // Steps 0 to 4 start on level 1 and later ones on level 2. Step 5 gets 300 gold, so that its
    // lesson can go on at once; the test below covers the same step without it.
    Start({.level = step < 5 ? 1 : 2, .gold = step == 5 ? 300 : 0, .tutorialStep = step});
    FollowToTheEnd();
    EXPECT_EQ(StoredRecord().CurrentLevel, 2);
}

INSTANTIATE_TEST_SUITE_P(AtEachStep, TutorialRestartTest,
                         testing::Values(Restart{0, 720, 1280}, Restart{1, 720, 1600}, Restart{2, 960, 1280},
                                         Restart{3, 720, 1280}, Restart{4, 720, 1600}, Restart{5, 960, 1280},
                                         Restart{6, 720, 1280}, Restart{7, 720, 1600}, Restart{8, 960, 1280}));

TEST_F(TutorialTest, WithoutGoldTheDrawLessonWaitsForTheNextVictory) {
    Start({.tutorialStep = 5});
    OpenBattleScreen();
    Play(1);
    EXPECT_FALSE(Shows("TutorHand") || Shows("TutorTip"));
    // With no hand to follow, the turns start a fight, and the lesson has to resume after it for
    // the loop to reach the end.
    FollowToTheEnd();
}

TEST_F(TutorialTest, TheHandOnTheBattlefieldStaysDuringAPauseAndIsHiddenAfterTheFight) {
    Start({.tutorialStep = static_cast<int>(TutorStep::STEP_SPAWN_SOLIDER)});
    OpenBattleScreen();
    Tap("Battle/Confirm");
    ASSERT_TRUE(PlayUntil([] { return Shows("TutorHand3D"); }));
    Tap("BattleIn/Pause");
    Tap("Pause/Continue");
    EXPECT_TRUE(Shows("TutorHand3D"));
    Game::Sprite::Fight::FightManager::I().FightEnd(SpriteCampEnum::CAMP_SELF);
    EXPECT_FALSE(Shows("TutorHand3D"));
}

TEST_F(TutorialTest, OnlyTheCurrentStepCanBeFinished) {
    Start({.tutorialStep = 1});
    TutorialMgr::I().FinishStep(TutorStep::STEP_LEVEL_BTN);
    EXPECT_EQ(Step(), 1);
    EXPECT_TRUE(Shows("TutorHand"));
    TutorialMgr::I().FinishStep(TutorStep::STEP_BATTLE_BTN);
    EXPECT_EQ(Step(), 2);
    EXPECT_FALSE(Shows("TutorHand"));
}

// The second Show finds the button already moved into the tip. If the tip then took that as the
// button's home, Close would leave it in the wrong place, so the place is measured before the
// first call.
TEST_F(TutorialTest, ATipShownTwiceReturnsItsButtonToItsPlace) {
    Start(SavedGame{});
    OpenBattleScreen();
    Play(1);
    const Vector2 place = PointOf(kDrawButton);
    const Ref<SceneObject> button = Find(kDrawButton);
    for (int time = 0; time < 2; ++time) UI::UITutorialTip::Show(Find("UILevel"), "Buy", button, 200);
    RunFrame();
    EXPECT_THAT(PointOf("TutorTip/DrawCard"), IsNear(place));
    UI::UITutorialTip::Close();
    EXPECT_THAT(PointOf(kDrawButton), IsNear(place));
}

TEST_F(TutorialTest, TapsAreIgnoredUntilTheSpeakerHasArrived) {
    Start({.tutorialStep = 2});
    OpenBattleScreen();
    // After 0.7 seconds the speaker is still on the way. The five taps must have no effect then,
    // nor skip the first text later.
    Play(0.7);
    for (int tap = 0; tap < 5; ++tap) Tap(Screen::Size() / 2);
    EXPECT_FALSE(Shows("TutorDialogue/Dialogue"));
    Play(1);
    EXPECT_THAT(TextAt("TutorDialogue/Dialogue/Text"), testing::StartsWith("Not one peel"));
    EXPECT_FALSE(Shows("TutorDialogue/spine_2")) << "the speaker who has left would be visible in a wide window";
}

}  // namespace
