/*
 * Turns taps into spawned armies during a fight, limited by a counter of charges that refills with
 * time. `InitSpawnLogic` must run first, because it reads the army, the cooldown and the maximum
 * from the config; `StartSpawnCoolDown` then resets the counter, and `EachFrame` refills it while
 * `isRecharging_` is set. Taps on the button and on the battlefield both end in `TrySpawn`, which
 * checks and uses up the charge.
 */
#include "game/screens/level/SpawnButton.h"

#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/GameConfig.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Gestures.h"
#include "engine/scene/Layers.h"
#include "engine/ui/graphics/Image.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/GameScreen.h"
#include "game/tutorial/TutorialMgr.h"

namespace UI {

REGISTER_TYPE(SpawnButton);

namespace {

/// Not limited by `cfgSpawnMax_`.
constexpr int kChargesAtStart = 2;
constexpr float kTapRayLength = 100;

}  // namespace

void SpawnButton::InitSpawnLogic() {
    const auto settings = Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kSpawnRow);
    cfgSpawnArmy_ = settings->K1();
    cfgSpawnCD_ = settings->K2();
    cfgSpawnMax_ = settings->K3();

    const View button(Owner());
    button["Image"].SetSprite(ArmyCard::kAtlas, Cfg::C::CArmyCfg::I(cfgSpawnArmy_)->Icon());
    button.Hide();
    PlayerArmy& army = *GameLevelMgr::I().playerArmy;
    army.ClearRuntimeSolider();
    army.SetSpawnFlag(Game::Config::GameConfig::BATTLE_SPAWN_FLAG_INIT_POS, /*show=*/false);
}

void SpawnButton::StartSpawnCoolDown() {
    curSpawnCDTime_ = 0;
    curSpawnAbleCount_ = kChargesAtStart;
    isRecharging_ = true;
    ShowCharges();
    Owner().SetActive(true);
}

void SpawnButton::StartTouchSpawn() {
    CallbackList<const Gesture&>& taps = Gestures::On(Gestures::Kind::SimpleTap);
    // Removed before it is added, because the tutorial and the end of a pause can both call this
    // in one fight. The handler must not be registered twice, or one tap could use two charges.
    taps.Remove(Bind(this, &SpawnButton::TouchSpawnHandler));
    taps.Add(Bind(this, &SpawnButton::TouchSpawnHandler));
}

void SpawnButton::StopTouchSpawn() {
    isRecharging_ = false;
    Gestures::On(Gestures::Kind::SimpleTap).Remove(Bind(this, &SpawnButton::TouchSpawnHandler));
}

void SpawnButton::OnClick() {
    GameScreen::PlaySound(GameAudioID::ui_button_click);
    TrySpawn(cfgSpawnArmy_);
}

void SpawnButton::EachFrame() {
    if (isRecharging_) UpdateSpawnCoolDown(Time::Delta());
}

void SpawnButton::UpdateSpawnCoolDown(float deltaTime) {
    // Also holds back the refill at the start if the config allows fewer charges than
    // `kChargesAtStart`.
    if (curSpawnAbleCount_ >= cfgSpawnMax_) return;
    curSpawnCDTime_ += deltaTime;
    if (curSpawnCDTime_ >= static_cast<float>(cfgSpawnCD_)) {
        // Keeps the remainder instead of starting at 0: with a cooldown of 5, a time of 5.2 gives
        // one charge and leaves 0.2 for the next. At most one charge is added per frame.
        curSpawnCDTime_ -= static_cast<float>(cfgSpawnCD_);
        ++curSpawnAbleCount_;
    }
    ShowCharges();
}

void SpawnButton::ShowCharges() {
    const View button(Owner());
    button["Image/Grey"].Show(curSpawnAbleCount_ == 0);
    button["Count/Text"].SetText(Qelt::Localization::LocalizationMgr::Format("ui_common_text_by", curSpawnAbleCount_));
    // A cooldown of 0 counts as full, which also avoids the division by zero below. Otherwise the
    // mask shows the elapsed part: 2 of 5 seconds fill 0.4.
    const bool isFull = curSpawnAbleCount_ >= cfgSpawnMax_ || cfgSpawnCD_ <= 0;
    button["Mask"].Get<Image>()->SetFillAmount(isFull ? 0 : curSpawnCDTime_ / static_cast<float>(cfgSpawnCD_));
}

void SpawnButton::TouchSpawnHandler(const Gesture& tap) {
    const Ray ray = Game::Config::GameInstance::MainCamera()->ScreenRay(tap.position);
    const int battleArea = 1 << Layers::NumberOf("BattleArea").value();
    const std::optional<RayHit> ground = Collisions::NearestHit(ray, kTapRayLength, battleArea);
    if (!ground) return;
    // `TrySpawn` passes on only the army's id, so the tapped point must be stored in the flag
    // first.
    GameLevelMgr::I().playerArmy->SetSpawnFlag(ground->point, /*show=*/false);
    TrySpawn(cfgSpawnArmy_);
    Game::Tutorial::TutorialMgr::I().FinishStep(Game::Tutorial::TutorStep::STEP_SPAWN_SOLIDER);
}

void SpawnButton::TrySpawn(int armyId) {
    if (curSpawnAbleCount_ < 1 || !Game::Sprite::Fight::FightManager::I().IsRunning()) return;
    GameLevelMgr::I().playerArmy->SpwanRuntimeSolider(armyId);
    --curSpawnAbleCount_;
    ShowCharges();
}

}  // namespace UI
