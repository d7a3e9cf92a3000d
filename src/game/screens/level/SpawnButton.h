#pragma once

#include "engine/scene/Component.h"

struct Gesture;

namespace UI {

/// Spawns one army in a running fight for each tap on the button or on the battlefield. Each spawn uses one charge;
/// charges are refilled with time.
class SpawnButton final : public Component {
public:
    /// Hides the button before a fight, and removes the armies that were spawned in the previous fight.
    void InitSpawnLogic();
    /// Shows the button at the start of a fight, with the initial charges.
    void StartSpawnCoolDown();
    /// Resumes the refilling of charges that `StopTouchSpawn` has stopped.
    void ResumeCoolDown() { isRecharging_ = true; }
    void StartTouchSpawn();
    /// Ignores taps on the battlefield, and stops refilling charges.
    void StopTouchSpawn();

    void OnClick();

private:
    void EachFrame() override;
    void UpdateSpawnCoolDown(float deltaTime);
    void ShowCharges();
    void TouchSpawnHandler(const Gesture& tap);
    void TrySpawn(int armyId);

    int cfgSpawnArmy_ = 0;
    int cfgSpawnCD_ = 0;
    int cfgSpawnMax_ = 0;
    /// The elapsed part of `cfgSpawnCD_`, in seconds. Does not advance while the player has all charges.
    float curSpawnCDTime_ = 0;
    int curSpawnAbleCount_ = 0;
    bool isRecharging_ = false;
};

}  // namespace UI
