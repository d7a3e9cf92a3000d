#pragma once

#include <array>

#include "battle/states/Approach.h"
#include "battle/states/CombatStates.h"
#include "battle/states/FollowState.h"

// The four ways in which a unit makes its opening move. It leaves each of them at its battle speed.

/// Follows the target that the opening move has chosen, with much more patience than later on.
class PrewarBehaviorFollowState final : public FollowState {
public:
    PrewarBehaviorFollowState();

    void Exit(int nextStateId, const std::any& obj) override;
};

/// Runs to a point, and from near it takes on whoever is there. Who cannot get through in time does so where he is.
class PrewarBehaviorMoveToPosState final : public MoveToPosState {
public:
    PrewarBehaviorMoveToPosState() : MoveToPosState(StateConfig::PREWAR_BEHAVIOR_MOVETO_POS_STATE) {}

    void Enter(const std::any& obj) override;
    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    Approach approach_;
};

/// Vanishes, and is at the point a moment later.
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
    UnitTimer flashTimer_;
    UnitTimer findTargetTimer_;
};

/// Sails over the field to the point. The arc has a hundred steps, one a frame, so a slow device flies longer.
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

    /// Start, control point and end.
    std::array<Vector3, 3> arc_;
    float progress_ = 0;
    UnitTimer flightTimer_;
};
