// A fight on the battle screen, up to the settlement and back to the home screen.

#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/FightingCamController.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/platform/Input.h"
#include "engine/tasks/Scheduler.h"
#include "game/GamePlay.h"
#include "game/screens/Screens.h"
#include "game/screens/level/UILevel.h"
#include "game/tutorial/TutorialMgr.h"
#include "tests/game/screens/ScreenTest.h"
#include "ui/notices/GetResources.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace {

using Game::Sprite::Fight::FightManager;

// Plays fights through the buttons of the battle screen and checks charges, pauses, the settlement
// and the rewards. StartFight loads a saved game, opens the screen and taps the start button;
// Decide then ends the fight with a chosen winner, so that a test need not play it out. Tests
// about the moment before the fight call Start and OpenBattleScreen themselves. Several tests read
// a button's point before it is covered or hidden, because the path may be out of reach
// afterwards.
class BattleScreenTest : public ScreenTest {
protected:
    // A point on the battlefield where a tap spawns a soldier if a charge is left.
    static constexpr Vector2 kLawn{300, 500};

    void StartFight(const SavedGame& saved = {}) {
        Start(saved);
        OpenBattleScreen();
        Tap("Battle/Confirm");
    }
    static size_t Spawned() { return GameLevelMgr::I().playerArmy->runtimeSpawnArmyFormation.size(); }
    // The mask fills up while a charge is being restored, so a growing value means that the
    // recharge timer runs.
    static float Recharged() { return Find("Spawn/Mask")->GetComponent<Image>()->FillAmount(); }
    static void Decide(SpriteCampEnum winner) { FightManager::I().FightEnd(winner); }
};

TEST_F(BattleScreenTest, ButtonAndBattlefieldEachUseOneChargeWhichIsRefilled) {
    StartFight();
    EXPECT_FALSE(Shows("CommonTopBar"));
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x2");
    const int soldiers = std::stoi(TextAt("SelfCount/Text"));

    Tap("BattleIn/Spawn");
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x1");
    Tap(kLawn);
    // The button used one charge and the first tap on the lawn the other. This tap finds none, so
    // three taps spawn only two soldiers.
    Tap(kLawn);
    EXPECT_EQ(Spawned(), 2u);
    EXPECT_EQ(TextAt("SelfCount/Text"), std::to_string(soldiers + 2));
    EXPECT_TRUE(Shows("Image/Grey"));

    // Five seconds restore one charge but not both.
    Play(5);
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x1");
    EXPECT_FALSE(Shows("Image/Grey"));
}

TEST_F(BattleScreenTest, SoldiersCanBeSpawnedEvenIfALabelWasRenamed) {
    Start(SavedGame{});
    // Renaming the label before the screen opens makes its lookup fail. The fight must still start
    // and spawn, with the failure only logged.
    UI::WndMgr::Get("UILevel")->gameObject()->Find("Root/Battle/Confirm/Level")->SetName("Renamed");
    OpenBattleScreen();
    Tap("Battle/Confirm");
    Tap("BattleIn/Spawn");
    EXPECT_EQ(Spawned(), 1u);
    EXPECT_TRUE(log.Contains("A SceneObject was used that is missing"));
    log.Clear();
}

TEST_F(BattleScreenTest, APauseKeepsTheChargesAndIgnoresTaps) {
    StartFight();
    Play(2);
    Tap("BattleIn/Pause");
    const float recharged = Recharged();
    // Six seconds are longer than the time in which a charge is restored, so a timer that ran on
    // during the pause would show.
    Play(6);
    Tap(Vector2{60, 300});
    Tap("Pause/Continue");
    EXPECT_EQ(Spawned(), 0u);
    EXPECT_NEAR(Recharged(), recharged, 0.01f);

    Play(1);
    EXPECT_GT(Recharged(), recharged + 0.1f);
    // Continuing must not start the stage music a second time on top of the first.
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_stage), 1);
    Tap(kLawn);
    EXPECT_EQ(Spawned(), 1u);
}

TEST_F(BattleScreenTest, TheFightPausesInTheBackground) {
    StartFight();
    Play(2);
    const float recharged = Recharged();
    const Vector3 center = FightingCamController::GetPlayerArmyCenter().value();
    Application::SetPaused(true);
    Play(100);
    // The values are compared exactly, since no game time may pass at all in the background. The
    // centre of the army has to move again once the application is back.
    EXPECT_EQ(Recharged(), recharged);
    EXPECT_EQ(FightingCamController::GetPlayerArmyCenter(), center);
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_stage), 1);

    Application::SetPaused(false);
    Play(1);
    EXPECT_TRUE(FightManager::I().IsRunning());
    EXPECT_NE(FightingCamController::GetPlayerArmyCenter(), center);
}

TEST_F(BattleScreenTest, TwoFingersPressOneButtonAndADoubleTapNoUncoveredButton) {
    Start(SavedGame{});
    OpenBattleScreen();
    RunFrame();
    const std::pair<const char*, int> buttons[] = {{"Battle/Confirm", 0}, {"Battle/Barracks", 1}};
    Vector2 points[2];
    for (const auto& [button, finger] : buttons) points[finger] = PointOf(button);
    for (const auto action : {PointerInput::Action::Press, PointerInput::Action::Release}) {
        // The event of finger 0 is only posted, so it is handled together with that of finger 1.
        // Both buttons are pressed and released at once, and only the first may act.
        Input::Post(PointerInput{action, points[0], 0});
        Touch(action, points[1], 1);
    }
    EXPECT_TRUE(Shows("UILevel/Root/BattleIn"));
    EXPECT_FALSE(Shows("UILevel/Root/BarracksInfo"));

    // The fight has replaced the start button with the spawn button at this point. An immediate
    // second tap must not use a charge, while one half a second later takes the count from x2 to
    // x1.
    Tap(points[0]);
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x2");
    Play(0.5);
    Tap(points[0]);
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x1");
}

TEST_F(BattleScreenTest, ADoubleTapInSlowFramesPressesNoUncoveredButton) {
    Start(SavedGame{});
    OpenBattleScreen();
    RunFrame();
    const Vector2 point = PointOf("Battle/Confirm");
    // One such frame lasts longer than the half second waited in the previous test. A block
    // measured in time alone would be over before the second tap, yet that tap must still be
    // ignored.
    frameSeconds = 0.6;
    Tap(point);
    EXPECT_TRUE(Shows("UILevel/Root/BattleIn"));
    RunFrame();
    Tap(point);
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x2");
    Tap(point);
    EXPECT_EQ(TextAt("Spawn/Count/Text"), "x1");
}

TEST_F(BattleScreenTest, ButtonsBelowAMessageBoxAreBlockedBeforeItIsVisible) {
    Start(SavedGame{});
    OpenBattleScreen();
    const Vector2 draw = PointOf("Battle/DrawCard");
    const Vector2 battle = PointOf("Battle/Confirm");
    // The second round repeats the touches with a message box that has been open before, which may
    // take another path than the first opening.
    for (const bool isFirstQuestion : {true, false}) {
        Play(0.5);
        Touch(PointerInput::Action::Press, draw);
        Touch(PointerInput::Action::Press, battle, 1);
        // Finger 0 opens the question in this frame and finger 1 lets go of the start button in
        // the next. The fight must not start even if the box cannot be seen yet.
        Input::Post(PointerInput{PointerInput::Action::Release, draw, 0});
        RunFrame();
        Input::Post(PointerInput{PointerInput::Action::Release, battle, 1});
        RunFrame();
        Play(0.5);
        EXPECT_FALSE(Shows("UILevel/Root/BattleIn")) << isFirstQuestion;
        Tap("UIMsgBox/Root/Close");
    }
}

TEST_F(BattleScreenTest, APauseInTheFrameOfTheSettlementDoesNotStopTime) {
    const auto end = []() -> Task {
        // Waiting for one frame puts the settlement into the same frame as the release on the
        // pause button. If the pause won, time would stay at scale 0 behind the settlement.
        co_await Wait::NextFrame();
        UI::WndMgr::Get<UI::UILevel>()->ShowSettlement();
    };
    StartFight();
    const Vector2 pause = PointOf("BattleIn/Pause");
    Touch(PointerInput::Action::Press, pause);
    Scheduler::Start(end());
    Touch(PointerInput::Action::Release, pause);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(Shows("UISettlement"));
}

TEST_F(BattleScreenTest, AfterQuittingOnlyTheMainMusicPlays) {
    StartFight();
    Tap("BattleIn/Pause");
    Tap("Pause/Quit");
    Play(3);
    EXPECT_TRUE(Shows("UIMainView/CommonTopBar/Root/Gold"));
    // Quitting happens during a pause, so the time scale has to be restored on this way out too,
    // not only by Continue.
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_stage), 0);
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_main), 1);
}

TEST_F(BattleScreenTest, AfterALoginDuringAFightOnlyTheMainMusicPlays) {
    StartFight();
    Play(1);
    // Makes sure that the stage music was on, as its absence after the login would otherwise prove
    // nothing. The fight is neither decided nor quit before the teardown.
    ASSERT_EQ(TimesPlaying(GameAudioID::music_bg_stage), 1);
    Game::GamePlay::TearDown();
    Play(0.1);
    Game::GamePlay::SetUp();
    Game::GamePlay::OpenHomeOnce();
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_stage), 0);
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_main), 1);
}

TEST_F(BattleScreenTest, TheFightEndsAlthoughTheWonCoinsCannotBeShown) {
    StartFight();
    UI::WndMgr::Get<UI::GetResources>()->gameObject()->Find("Root/CoinNum")->SetName("Renamed");
    // Kills the enemies one by one instead of calling Decide, so that the end of the fight depends
    // on their deaths, with the coin label missing.
    for (const Ref<TActor>& enemy : GameLevelMgr::I().gameLevel->actorList) enemy->StateComp().Die();
    EXPECT_FALSE(FightManager::I().IsRunning());
    log.Clear();
}

TEST_F(BattleScreenTest, AfterTheFightNothingSpawnsAndQuittingLosesTheVictory) {
    StartFight();
    // The winner is known but the settlement is not open yet. In this gap the pause still works,
    // while taps and the spawn button do nothing.
    Decide(SpriteCampEnum::CAMP_SELF);
    Tap("BattleIn/Pause");
    Tap("Pause/Continue");
    Tap(kLawn);
    Tap("BattleIn/Spawn");
    EXPECT_EQ(Spawned(), 0u);

    Tap("BattleIn/Pause");
    Tap("Pause/Quit");
    // Leaves enough time for a settlement that was still pending to appear. The level stays at 1
    // and no gold is paid.
    Play(3);
    EXPECT_FALSE(Shows("UISettlement"));
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 1);
    EXPECT_EQ(Gold(), 0);
}

TEST_F(BattleScreenTest, MessageBoxesCloseDuringAPauseAndHidingTheScreenEndsThePause) {
    StartFight();
    Tap("BattleIn/Pause");
    UITools::PopText("Paused");
    UITools::ShowMsgBox("Still there?", "", "OK");
    // The toast has to expire and the box has to react although the time scale is 0.
    Play(1.1);
    Agree();
    EXPECT_EQ(Toast(), "");
    EXPECT_FALSE(Shows("UIMsgBox"));

    // Closing the box must not end the pause. Without this check the scale of 1 below could come
    // from the box and not from HideAll.
    ASSERT_EQ(Time::Scale(), 0);
    UI::Screens::HideAll();
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(BattleScreenTest, AVictoryAndTheHomeScreenShowTheRewards) {
    StartFight({.level = 10});
    Decide(SpriteCampEnum::CAMP_SELF);
    ASSERT_TRUE(PlayUntil([] { return Shows("UISettlement/Root/Win"); }));
    EXPECT_FALSE(Shows("UILevel"));
    // The totals equal the rewards because this saved game starts without gold and gems.
    EXPECT_EQ(TextAt("Rewards/Gold/Text"), Format("x{0}", Gold()));
    EXPECT_EQ(TextAt("Rewards/Diamond/Text"), Format("x{0}", Diamonds()));
    EXPECT_TRUE(Shows("Rewards/Army"));
    // The won army is already stored when the settlement opens. The same size at the end shows
    // that neither its card nor the visit to the shop adds it again.
    EXPECT_EQ(StoredBoard().size(), 4u);

    Tap("UISettlement/Root/Button");
    EXPECT_EQ(CountBelow("FlyRoot", "jinbi") + CountBelow("FlyRoot", "zhuanshi"), 20);
    Play(1);
    EXPECT_FALSE(Shows("Root/BtnMore"));
    EXPECT_NEAR(PointOf("Root/BtnOK").x, 360, 1);
    Tap("Root/BtnOK");
    Tap("Buttom/Shop");
    Tap("Buttom/Home");
    Play(1);
    EXPECT_FALSE(Shows("UILottery"));
    EXPECT_EQ(StoredBoard().size(), 4u);
}

TEST_F(BattleScreenTest, TheCameraStaysDuringTheSettlementAndReturnsForTheNextLevel) {
    StartFight();
    const Ref<SceneObject> camera = Game::Config::GameInstance::MainCameraTran();
    const Vector3 start = camera->LocalPosition();
    Play(3);
    Decide(SpriteCampEnum::CAMP_SELF);
    const Vector3 end = camera->LocalPosition();
    // The camera must have moved during the fight, or the comparisons with both positions could
    // not tell staying from returning.
    ASSERT_NE(end, start);
    ASSERT_TRUE(PlayUntil([] { return Shows("UISettlement"); }));
    EXPECT_EQ(camera->LocalPosition(), end);

    Tap("UISettlement/Root/Button");
    OpenBattleScreen();
    EXPECT_EQ(camera->LocalPosition(), start);
}

TEST_F(BattleScreenTest, TheWonArmysCardIsNotShownOnTheNextScreen) {
    StartFight({.level = 10});
    Decide(SpriteCampEnum::CAMP_SELF);
    Tap("UISettlement/Root/Button");
    // Goes straight on to the next battle without closing the card of the won army. The card must
    // not follow, but the army is kept.
    Tap("Middle/Battle");
    Play(1);
    EXPECT_TRUE(Shows("UILevel"));
    EXPECT_FALSE(Shows("UILottery"));
    EXPECT_EQ(StoredBoard().size(), 4u);
}

TEST_F(BattleScreenTest, WithoutRoomAWonArmyShowsAToastInsteadOfACard) {
    // Fills the bag and the board until no place is free, so that the army won in level 20 has
    // nowhere to go.
    Start({.level = 20, .bag = std::vector(49, kPan)});
    while (board.FreePlaces() > 0) board.CreatMatrixByEmpty(kPan);
    OpenBattleScreen();
    Tap("Battle/Confirm");
    const Vector2 button = PointOf("Battle/Confirm");
    // The first tap only warns about the missing room and quick repeats are ignored as double
    // taps, so the tap is repeated until the fight begins. The point is fixed because the button
    // disappears then.
    ASSERT_TRUE(PlayUntil([&] {
        Tap(button);
        return Shows("UILevel/Root/BattleIn");
    }));
    Decide(SpriteCampEnum::CAMP_SELF);
    Tap("UISettlement/Root/Button");
    Play(0.7);
    EXPECT_NE(Toast(), "");
    EXPECT_FALSE(Shows("UILottery"));
}

TEST_F(BattleScreenTest, TheFirstTapOnStartOnlyShowsAToastIfAWonArmyWouldHaveNoRoom) {
    Start(SavedGame{});
    // Fills whatever room there is before tapping, since a new level or a merge can free places.
    // Returns whether this single tap started the fight.
    const auto startsWithoutRoom = [this] {
        while (board.FreePlaces() > 0) board.CreatMatrixByEmpty(kPan);
        Tap("Battle/Confirm");
        return Shows("UILevel/Root/BattleIn");
    };
    // Level 9 wins no army, and the victory in level 10 unlocks a cell.
    for (const int level : {9, 10, 20}) {
        game.LevelData().SetCurrGameLevel(level);
        board.SyncFormationLock();
        OpenBattleScreen();
        // Levels 9 and 10 start at the first tap. Level 20 only warns, and the loop ends there
        // with the screen still open for the checks below.
        ASSERT_EQ(startsWithoutRoom(), level != 20) << level;
        if (level == 20) break;
        Tap("BattleIn/Pause");
        Tap("Pause/Quit");
    }
    EXPECT_NE(Toast(), "");
    Tap("Battle/Confirm");
    EXPECT_FALSE(Shows("UILevel/Root/BattleIn")) << "after a double tap";

    Tap("Battle/Barracks");
    // Merging frees places, which the helper fills again. This is a new shortage, so the next tap
    // warns once more instead of starting.
    board.MergeAllBagFormation();
    Tap("BarracksInfo/Close");
    EXPECT_FALSE(startsWithoutRoom()) << "there was room again";
    // Visiting the barracks without freeing a place does not bring the warning back, so this tap
    // starts the fight.
    Tap("Battle/Barracks");
    Tap("BarracksInfo/Close");
    EXPECT_TRUE(startsWithoutRoom());
}

TEST_F(BattleScreenTest, APlainLevelPaysOnlyGoldAndADefeatNothing) {
    StartFight();
    Decide(SpriteCampEnum::CAMP_SELF);
    ASSERT_TRUE(PlayUntil([] { return Shows("UISettlement"); }));
    EXPECT_EQ(CountBelow("Win/Rewards"), 1);
    Tap("UISettlement/Root/Button");

    // With the music switched off, returning to the home screen after the defeat must not start
    // the main music.
    AudioMgr::Instance()->ShowMusicAll(false);
    OpenBattleScreen();
    EXPECT_EQ(TextAt("Confirm/Level"), "Level 2");
    Tap("Battle/Confirm");
    Decide(SpriteCampEnum::CAMP_ENEMY);
    ASSERT_TRUE(PlayUntil([] { return Shows("UISettlement/Root/Lose"); }));
    EXPECT_FALSE(Shows("Root/Win"));
    Tap("UISettlement/Root/Button");
    EXPECT_EQ(CountBelow("FlyRoot", "jinbi"), 0);
    EXPECT_EQ(TimesPlaying(GameAudioID::music_bg_main), 0);
}

TEST_F(BattleScreenTest, ADefeatAdvisesToMergeToReinforceOrToBuyAPack) {
    Start({.level = 5, .board = {{2, kPan}}});
    const auto adviceAfterADefeat = [this] {
        OpenBattleScreen();
        Tap("Battle/Confirm");
        Decide(SpriteCampEnum::CAMP_ENEMY);
        EXPECT_TRUE(PlayUntil([] { return Shows("UISettlement/Root/Lose"); }));
        // An empty string stands for a hidden advice, so both cases can be compared in the same
        // way.
        const std::string advice = Shows("Lose/Advice") ? TextAt("Lose/Advice/Text") : "";
        Tap("UISettlement/Root/Button");
        return advice;
    };
    // Each step below adds a better option while the previous one is mostly still there, so the
    // sequence also checks the priority: gems, chest, gold, room on the field, twins.
    EXPECT_EQ(adviceAfterADefeat(), "");
    game.CurrencyData().OnSyncCurrencyData(0, 200);
    EXPECT_THAT(adviceAfterADefeat(), testing::HasSubstr("Trade some gems"));
    clock.Advance(3600);
    EXPECT_THAT(adviceAfterADefeat(), testing::HasSubstr("in your chest"));
    // Sets both currencies, so the 200 gems are gone from here on. The chest stays full, and gold
    // has to win against it.
    game.CurrencyData().OnSyncCurrencyData(1000, 0);
    EXPECT_THAT(adviceAfterADefeat(), testing::HasSubstr("You have gold"));
    board.AddFormationBag(kBuckler);
    EXPECT_THAT(adviceAfterADefeat(), testing::HasSubstr("room on the field"));
    board.AddFormationBag(kPan);
    EXPECT_THAT(adviceAfterADefeat(), testing::HasSubstr("You have twins"));

    // Uses up the twin from the bag by merging it into cell 2. Then every free place is filled, so
    // neither the gold nor the kBuckler left in the bag leads to an advice.
    board.BagSynthesisToFormation(kPan, 2);
    const int notMergingYet = kPan + 8;
    while (board.FreePlaces() > 0) board.CreatMatrixByEmpty(notMergingYet);
    EXPECT_EQ(adviceAfterADefeat(), "");
}

TEST_F(BattleScreenTest, TheBackButtonClosesTheBarracksAndThenTheBattleScreen) {
    Start(SavedGame{});
    OpenBarracks();
    EXPECT_FALSE(Shows("CommonTopBar/Root/Gold"));
    // Stands for the back button and closes one layer per call: first the barracks, then the
    // battle screen.
    UI::WndMgr::Get<UI::UILevel>()->CheckAndSetCurrOpenState();
    EXPECT_TRUE(Shows("Root/Battle") && Shows("CommonTopBar/Root/Gold"));
    UI::WndMgr::Get<UI::UILevel>()->CheckAndSetCurrOpenState();
    EXPECT_TRUE(Shows("UIMainView"));

    OpenBarracks();
    // The return button on the screen leaves the barracks and the battle screen in one tap.
    // Opening the screen again must not bring the barracks back.
    Tap("Root/Return");
    EXPECT_TRUE(Shows("UIMainView/CommonTopBar/Root/Gold"));
    EXPECT_FALSE(Shows("Root/Return"));
    OpenBattleScreen();
    EXPECT_FALSE(Shows("BarracksInfo"));
}

TEST_F(BattleScreenTest, TheTutorialTipReturnsTheDrawButton) {
    Start({.gold = 1000, .tutorialStep = static_cast<int>(Game::Tutorial::TutorStep::STEP_LOTTERY)});
    OpenBattleScreen();
    // Leaves the screen during the draw step of the tutorial and comes back through the barracks.
    // The draw button has to be hidden there, within reach after closing them, and hidden again in
    // the fight.
    Tap("Root/Return");
    OpenBarracks();
    EXPECT_FALSE(Shows("DrawCard"));
    Tap("BarracksInfo/Close");
    EXPECT_TRUE(IsWithinReach("DrawCard"));
    Tap("Battle/Confirm");
    EXPECT_FALSE(Shows("DrawCard"));
}

}  // namespace
