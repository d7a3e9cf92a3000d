#pragma once

#include "engine/scene/Component.h"

struct Gesture;

namespace UI {

/// Calls soldiers into a running fight, one for each charge: at a tap on its object, or on the battlefield. Charges
/// come back with time.
class SpawnButton final : public Component {
public:
    /// Before a fight: hides the button, and clears the field of what was spawned before.
    void InitSpawnLogic();
    /// Shows the button with the charges that every fight begins with.
    void StartSpawnCoolDown();
    /// Lets charges come back again after `StopTouchSpawn`.
    void ResumeCoolDown() { isRecharging_ = true; }
    void StartTouchSpawn();
    /// Also halts the charges.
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
    /// Seconds towards the next charge.
    float curSpawnCDTime_ = 0;
    int curSpawnAbleCount_ = 0;
    bool isRecharging_ = false;
};

}  // namespace UI
