/*
 * Takes the player from the preparation to the fight by showing and hiding groups of controls,
 * while `Barracks`, `DrawCardButton` and `SpawnButton` do the detailed work. `OnLoad` connects
 * buttons, events and tutorial hooks; `OnShown` sets up the state before the fight, and
 * `StartGameWar` switches to the fight. A pause stops time, battlefield taps and the refilling of
 * charges, and `GoOnGameWar` restores them. Both the way home and the way to the result screen
 * hide this screen, so `OnHidden` is the place that resets the time scale, the music and the
 * timers.
 */
#include "game/screens/level/UILevel.h"

#include "battle/armies/TBaseArmyFormation.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/FightingCamController.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "core/scenes/GameInstance.h"
#include "engine/loop/Time.h"
#include "foundation/audio/AudioMgr.h"
#include "game/board/TerrainMgr.h"
#include "game/progress/Victory.h"
#include "game/save/GameData.h"
#include "game/screens/bars/UITopResource.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/level/Barracks.h"
#include "game/screens/level/DrawCardButton.h"
#include "game/screens/level/SpawnButton.h"
#include "game/screens/level/UISettlement.h"
#include "game/shop/Purchases.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialDialogue.h"
#include "game/tutorial/UITutorialHand.h"
#include "game/tutorial/UITutorialTip.h"
#include "ui/panels/WndMgr.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;
using Game::Config::GameConfig;
using Game::Config::GameInstance;
using Game::Data::GameData;
using Game::Data::Victory;
using Game::Sprite::Fight::FightManager;
using Game::Tutorial::TutorialMgr;
using Game::Tutorial::TutorStep;

namespace {

constexpr int kLevelScreenOrder = 108;
constexpr float kFightMusicDelay = 0.8f;
/// Without this delay, a double tap on the start button would skip the notice that there is no room.
constexpr float kStartDelayAfterNotice = 1;
constexpr float kSpawnLessonDelay = 3;
/// Without this delay, the dialogue would cover the merge effect.
constexpr float kMergeDialogueDelay = 1.6f;

}  // namespace

// Defined here and not in the header, because the `unique_ptr` members need the complete types
// `Barracks` and `DrawCardButton`, which the header only declares.
UILevel::UILevel() = default;
UILevel::~UILevel() = default;

void UILevel::SetCameraPos(bool idDefault) {
    // Empty places in the formation and armies without a scene object are skipped. For the others,
    // only y is recomputed from the cell; x and z stay as they are.
    for (const auto& army : GameData::I().FormationData().GetFormation()) {
        if (!army || !army->gameObject) continue;
        const Vector3 place = army->gameObject->LocalPosition();
        army->gameObject->SetLocalPosition(
            {place.x, Game::Data::FormationGameData::GetFormationPos(army->posId), place.z});
        for (const Ref<TActor>& soldier : army->GetMatrixActors()) {
            soldier->AnimComp().SetSeenFromAbove(!idDefault);
            soldier->AnimComp().SetAnimDirection(idDefault ? SpriteDirectionEnum::NE : SpriteDirectionEnum::N);
            // Soldiers can move only in the battle view. In the view from above their movement is
            // off, and they face N instead of NE.
            soldier->MoveComp().Enable(idDefault);
            soldier->AnimComp().UpdateAnim();
        }
    }
    TerrainMgr::I().ShowCellsAtRest();
    GameInstance::MainCameraTran()->SetLocalPosition(idDefault ? GameConfig::MAIN_CAMERA_DEFAULT_POS()
                                                               : GameConfig::MAIN_CAMERA_FORMATION_POS);
}

void UILevel::OnLoad() {
    SetCanvasOrder(kLevelScreenOrder);
    const View screen(gameObject());
    spawn_ = At("Root/BattleIn/Spawn").Get<SpawnButton>();
    drawCard_ = std::make_unique<DrawCardButton>(screen, Bind(this, &UILevel::OpenGoldOffers));
    barracks_ = std::make_unique<Barracks>(screen);

    At("Root/Confirm").OnClick(Bind(this, &UILevel::StartGameWar));
    At("Root/Battle/Barracks").OnClick(Bind(this, &UILevel::StartFormation));
    At("Root/BarracksInfo/Close").OnClick(Bind(this, &UILevel::CloseFormation));
    At("Root/BattleIn/Auto").OnClick(&ShowNotOpenYet);
    At("Root/BattleIn/Speed").OnClick(&ShowNotOpenYet);
    At("Root/BattleIn/Spawn").OnClick(Bind(spawn_.Get(), &SpawnButton::OnClick));
    At("Root/BattleIn/Pause").OnClick(Bind(this, &UILevel::ParseGameWar));
    At("Root/Pause/Continue").OnClick(Bind(this, &UILevel::GoOnGameWar));
    At("Root/Pause/Quit").OnClick(Bind(this, &UILevel::QuitGameWar));
    RegisterEvent(TEventType::UpdateSelfSpriteCount, Bind(this, &UILevel::UpdateSelfSpriteCount));
    RegisterEvent(TEventType::UpdateEnemySpriteCount, Bind(this, &UILevel::UpdateEnemySpriteCount));
    RegisterEvent(TEventType::UpdateCoinCount, Bind(this, &UILevel::ShowDrawCard));
    // Must come after `drawCard_` and `barracks_` are created, because two hooks are bound to
    // their raw pointers.
    RegisterTutorial();
}

void UILevel::OnShown() {
    UIBase::OnShown();
    // `SetData` leads to `SpawnButton::InitSpawnLogic`, which dereferences `playerArmy` without a
    // check, so the screen has to close before that.
    if (!GameLevelMgr::I().playerArmy) {
        Qelt::D::Error("UILevel was opened before there is a battlefield");
        return Hide();
    }
    TopBar().SetReturnCallBack(/*isShowReturn=*/true, Bind(this, &UILevel::OnClickReturn));
    TopBar().SetClickShopCallBack(Bind(this, &UILevel::OpenGoldOffers));
    SetData();
    ShowDrawCard();
    TriggerTutorial();
}

void UILevel::OnHidden() {
    // The player can quit from the pause panel, where the time scale is 0. Without this line, the
    // game would stay frozen on the next screen.
    Time::SetScale(1);
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) {
        audio->Stop(GameAudioID::music_bg_stage);
        audio->Pause(GameAudioID::solider_cheer);
    }
    TopBar().SetReturnCallBack(/*isShowReturn=*/false, nullptr);
    TopBar().ClearClickShopCallBack();
    // Has to be read before `Close`. The camera is moved back only if the barracks had put it
    // above the board.
    const bool sawBoardFromAbove = barracks_->IsOpen();
    barracks_->Close();
    if (sawBoardFromAbove) SetCameraPos(/*idDefault=*/true);
    StopTouchSpawn();
    HideControls();
    UITutorialDialogue::Close();
    musicTimer_.Stop();
    tutorialTimer_.Stop();
}

void UILevel::SetData() {
    // The notice about missing room may appear again each time the screen opens.
    isNoRoomShown_ = false;
    UpdateSelfSpriteCount();
    UpdateEnemySpriteCount();
    const std::string level =
        Qelt::Localization::LocalizationMgr::Format("ui_level_btn_battle", GameData::I().LevelData().CurrGameLevel());
    At("Root/Battle/Confirm/Level").SetText(level);
    At("Root/BattleIn/Level/LevelText").SetText(level);
    At("Root/BattleIn").Hide();
    At("Root/Pause").Hide();
    spawn_->InitSpawnLogic();
    ShowBattleView();
}

void UILevel::ShowDrawCard() {
    // A change of the coins can be reported while the screen is hidden. Nothing is lost by
    // ignoring it, because `OnShown` updates the button again.
    if (!IsShow()) return;
    drawCard_->ShowDrawCard();
    drawCard_->ResetDrawSlider();
}

void UILevel::UpdateSelfSpriteCount() {
    const auto& army = GameLevelMgr::I().playerArmy;
    if (army) At("Root/BattleIn/Level/SelfCount/Text").SetNumber(army->AliveSpriteCount());
}

void UILevel::UpdateEnemySpriteCount() {
    const auto& enemy = GameLevelMgr::I().gameLevel;
    if (enemy) At("Root/BattleIn/Level/EnemyCount/Text").SetNumber(enemy->AliveSpriteCount());
    // The gold of this level is refreshed together with the enemy count, even if there is no enemy
    // army.
    At("Root/BattleIn/Level/Coin/Count").SetNumber(GameData::I().CurrencyData().levelGold);
}

// Goes home even while the barracks are open, unlike `CheckAndSetCurrOpenState`, which closes them
// first.
void UILevel::OnClickReturn() {
    GoHome();
    PlaySound(GameAudioID::ui_button_click);
    EnsureMusic(GameAudioID::music_bg_main);
}

void UILevel::GoHome() {
    Hide();
    WndMgr::Show<UIMainView>();
}

void UILevel::CheckAndSetCurrOpenState() {
    if (currOpenType_ == UILevelSubPanelOpenTypeEnum::OPEN_BARRACK)
        CloseFormation();
    else
        GoHome();
}

void UILevel::ShowBattleView() {
    currOpenType_ = UILevelSubPanelOpenTypeEnum::OPEN_BATTLE;
    // `StartFormation` disposes of the camera controller, so it must be set up again on each
    // return from the barracks before the player can drag the view.
    FightingCamController::I()->Init();
    FightingCamController::I()->StartDrag();
    SetCameraPos(/*idDefault=*/true);
    At("Root/Battle").Show();
}

void UILevel::StartFormation() {
    currOpenType_ = UILevelSubPanelOpenTypeEnum::OPEN_BARRACK;
    PlaySound(GameAudioID::ui_panel_common_open);
    // Also finishes the flights of the stars, so that newly drawn armies are already visible when
    // the board is seen from above.
    HideControls();
    TopBar().ShowAmounts(false);
    FightingCamController::I()->Dispose();
    SetCameraPos(/*idDefault=*/false);
    barracks_->Open();
    TutorialMgr::I().FinishStep(TutorStep::STEP_COMPOSE_BTN);
    // Triggered after the drawer is open, because the hook for this step belongs to `Barracks`.
    TutorialMgr::I().Trigger(TutorStep::STEP_COMPOSE_SOLIDER);
}

void UILevel::CloseFormation() {
    barracks_->Close();
    // If the player has made room, for example by merging, the notice may be shown again when room
    // runs out later. If room is still lacking, the next tap on the start button begins the fight
    // without a second notice.
    if (!Victory::LacksRoomForArmy()) isNoRoomShown_ = false;
    TopBar().ShowAmounts(true);
    ShowBattleView();
    UITutorialHand::Hide();
    TriggerTutorial();
}

void UILevel::HideControls() {
    // Ends the delay after the notice, so that the start button responds at once when the player
    // comes back from the barracks.
    noticeTimer_.Stop();
    drawCard_->FinishFlights();
    UITutorialHand::Hide();
    UITutorialTip::Close();
    At("Root/Battle").Hide();
}

void UILevel::StartGameWar() {
    if (noticeTimer_.IsActive()) return;
    // The first tap without room shows the notice, sets the flag and starts a delay of 1 second. A
    // tap after 0.4 seconds is ignored above; a tap after 1.2 seconds finds the flag set and
    // starts the fight. With enough room, the flag is not touched.
    if (Victory::LacksRoomForArmy() && !std::exchange(isNoRoomShown_, true)) {
        noticeTimer_.After(kStartDelayAfterNotice);
        return Purchases::Explain(Purchases::Refusal::NoRoom);
    }
    AudioMgr::Instance()->Pause(GameAudioID::music_bg_main);
    PlaySound(GameAudioID::ui_button_battle);
    musicTimer_.After(kFightMusicDelay, Bind(this, &UILevel::PlayFightMusic));
    HideControls();
    At("Root/BattleIn").Show();
    TopBar().SetTopBarEnable(false);

    spawn_->StartSpawnCoolDown();
    TutorialMgr::I().FinishStep(TutorStep::STEP_LEVEL_BTN);
    // During the spawn lesson, taps on the battlefield stay off until `DoTutorSpwanSolider` turns
    // them on together with the hand. The spawn button itself already works.
    if (TutorialMgr::I().IsCurStep(TutorStep::STEP_SPAWN_SOLIDER)) {
        tutorialTimer_.After(kSpawnLessonDelay, [] { TutorialMgr::I().Trigger(TutorStep::STEP_SPAWN_SOLIDER); });
    } else {
        spawn_->StartTouchSpawn();
    }

    // The following calls must be last, because the fight ends during these calls if the enemy or the player has no
    // soldiers.
    FightingCamController::I()->StartFollow();
    FightManager::I().PlayerArmyFindTarget();
    FightManager::I().EnemyArmyFindTarget();
}

void UILevel::PlayFightMusic() {
    // A short fight can be over before the delay of `kFightMusicDelay` has passed, and its music
    // must not start then.
    if (FightManager::I().IsRunning()) EnsureMusic(GameAudioID::music_bg_stage);
}

void UILevel::StopTouchSpawn() {
    // `spawn_` is set in `OnLoad`, and this method is public, so it may be called before that.
    if (spawn_) spawn_->StopTouchSpawn();
    // Hides the tutorial's hand after the fight, because taps on the battlefield have no effect then. The hand stays
    // visible during a pause.
    if (!FightManager::I().IsRunning()) UITutorialHand::Hide();
}

void UILevel::ShowSettlement() {
    // Checked before this screen is hidden. If the result screen cannot be loaded, the player goes
    // home instead of being left without a screen. The normal way leaves `GameLevelRecovery` to
    // `UISettlement`.
    if (!WndMgr::EnsureLoaded<UISettlement>()) return QuitGameWar();
    Hide();
    WndMgr::Show<UISettlement>();
}

void UILevel::ParseGameWar() {
    AudioMgr::Instance()->Pause(GameAudioID::music_bg_stage);
    PlaySound(GameAudioID::ui_panel_common_open);
    At("Root/Pause").Show();
    Time::SetScale(0);
    StopTouchSpawn();
}

void UILevel::GoOnGameWar() {
    PlaySound(GameAudioID::ui_button_click);
    At("Root/Pause").Hide();
    Time::SetScale(1);
    // Once the fight is over, closing the pause panel must not turn the taps, the refilling or the
    // fight music on again.
    if (!FightManager::I().IsRunning()) return;
    PlayFightMusic();
    spawn_->StartTouchSpawn();
    spawn_->ResumeCoolDown();
}

void UILevel::QuitGameWar() {
    AudioMgr& audio = *AudioMgr::Instance();
    audio.ShowMusicAll(audio.IsPlayMusic());
    EnsureMusic(GameAudioID::music_bg_main);
    // The fight is left before the level is restored and the screen is hidden, so `OnHidden` runs
    // when no fight is meant to go on.
    FightManager::I().Leave();
    GameLevelMgr::I().GameLevelRecovery();
    GoHome();
}

void UILevel::RegisterTutorial() {
    const std::pair<TutorStep, Callback<>> hooks[] = {
        {TutorStep::STEP_FIGHT_DIALOGUE, Bind(this, &UILevel::DoTutorFightDialogue)},
        {TutorStep::STEP_LEVEL_BTN, Bind(this, &UILevel::DoTutorStartBtn)},
        {TutorStep::STEP_SPAWN_SOLIDER, Bind(this, &UILevel::DoTutorSpwanSolider)},
        {TutorStep::STEP_LOTTERY, Bind(drawCard_.get(), &DrawCardButton::DoTutorLottery)},
        {TutorStep::STEP_COMPOSE_BTN, Bind(this, &UILevel::DoTutorComposeBtn)},
        {TutorStep::STEP_COMPOSE_SOLIDER, Bind(barracks_.get(), &Barracks::DoTutorComposeSolider)},
        {TutorStep::STEP_FINISH_DIALOGUE, Bind(this, &UILevel::DoTutorFinishDialogue)},
    };
    for (const auto& [step, hook] : hooks) TutorialMgr::I().RegisterStepTrigger(step, hook);
}

void UILevel::TriggerTutorial() {
    // The steps for spawning and merging soldiers are missing here, because they only make sense
    // later: `StartGameWar` and `StartFormation` trigger them.
    TutorialMgr::I().Trigger({TutorStep::STEP_FIGHT_DIALOGUE, TutorStep::STEP_LEVEL_BTN, TutorStep::STEP_LOTTERY,
                              TutorStep::STEP_COMPOSE_BTN, TutorStep::STEP_FINISH_DIALOGUE});
}

void UILevel::DoTutorFightDialogue() {
    UITutorialDialogue::ShowLines(
        {{"dialog_tutorail_004", UITutorDialogueData::SPINE_ID_ORC}, {"dialog_tutorail_005"}, {"dialog_tutorail_006"}},
        [] {
            // Runs after the last line of the dialogue, so the hand on the start button does not
            // appear while the player is still reading.
            TutorialMgr::I().FinishStep(TutorStep::STEP_FIGHT_DIALOGUE);
            TutorialMgr::I().Trigger(TutorStep::STEP_LEVEL_BTN);
        });
}

void UILevel::DoTutorStartBtn() { UITutorialHand::CreateOnUI(GetChild("Root/Confirm"), kHandOrder); }

void UILevel::DoTutorSpwanSolider() {
    // The fight may have ended during the delay of `kSpawnLessonDelay`.
    if (!FightManager::I().IsRunning()) return;
    UITutorialHand::CreateOn3D(GameInstance::SelfSpriteRootTran(), GameConfig::TUTOR_SWAPN_FLAG_POS);
    spawn_->StartTouchSpawn();
}

void UILevel::DoTutorComposeBtn() { UITutorialHand::CreateOnUI(GetChild("Root/Battle/Barracks"), kHandOrder); }

void UILevel::DoTutorFinishDialogue() {
    // The delay applies only if the barracks are open, where the merge effect is seen; otherwise
    // it is 0. `OnHidden` stops this timer, so the dialogue cannot open over another screen.
    tutorialTimer_.After(barracks_->IsOpen() ? kMergeDialogueDelay : 0, Bind(this, &UILevel::ShowMergeDialogue));
}

void UILevel::ShowMergeDialogue() {
    UITutorialDialogue::ShowLines({{"dialog_tutorail_008"}, {"dialog_tutorail_009"}},
                                  [] { TutorialMgr::I().FinishStep(TutorStep::STEP_FINISH_DIALOGUE); });
}

}  // namespace UI
