#pragma once

#include <array>

#include "battle/states/Approach.h"
#include "battle/states/CombatStates.h"
#include "battle/states/FollowState.h"

// The states for the first move of a unit in a fight. Each `Exit` sets the unit's normal speed for the fight.

/// Follows the target of the first move, with a longer time-out than `FollowState`.
class PrewarBehaviorFollowState final : public FollowState {
public:
    PrewarBehaviorFollowState();

    void Exit(int nextStateId, const std::any& obj) override;
};

/// Runs to a point. The unit looks for an enemy when it is near the point, or when it has not got nearer for a second.
class PrewarBehaviorMoveToPosState final : public MoveToPosState {
public:
    PrewarBehaviorMoveToPosState() : MoveToPosState(StateConfig::PREWAR_BEHAVIOR_MOVETO_POS_STATE) {}

    void Enter(const std::any& obj) override;
    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    Approach approach_;
};

/// Plays an effect on the unit, which then jumps to the point and follows an enemy.
class PrewarBehaviorFlashToPosState final : public TBaseState {
public:
    struct EnterParams {
        Vector3 targetPos;
    };

    PrewarBehaviorFlashToPosState() : TBaseState(StateConfig::PREWAR_BEHAVIOR_FLASH_TO_POS_STATE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void Reappear();
    void FindTarget();

    Vector3 targetPos_;
    OwnedTimer flashTimer_;
    OwnedTimer findTargetTimer_;
};

/// Flies to the point in an arc of about 100 steps. The unit makes at most one step per frame, so the flight takes
/// longer at a lower frame rate.
class PrewarBehaviorFlyToPosState final : public TBaseState {
public:
    struct EnterParams {
        Vector3 targetPos;
    };

    PrewarBehaviorFlyToPosState() : TBaseState(StateConfig::PREWAR_BEHAVIOR_FLY_TO_POS_STATE) {}

    void Enter(const std::any& obj) override;
    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void FlyAction();

    /// The start, control point and end of a Bezier curve.
    std::array<Vector3, 3> arc_;
    float progress_ = 0;
    OwnedTimer flightTimer_;
};
