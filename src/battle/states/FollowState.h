#pragma once

#include "battle/states/TBaseMoveState.h"

/// Walks up to a target and attacks it once it is within reach. Who has not got there in time looks for another.
class FollowState : public TBaseMoveState {
public:
    struct EnterParams {
        Ref<TActor> target;
        bool isFollowPoint = false;
    };

    FollowState();

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

protected:
    /// `patience` is the seconds until it looks for another target.
    FollowState(int stateId, float patience) : TBaseMoveState(stateId), patience_(patience) {}

private:
    void CheckCanAttack();
    void FindNewTarget();

    const float patience_;
    UnitTimer checkAttackTime_;
    UnitTimer findNewTargetTime_;
    /// The target was reached, or lost, or given up: no other is looked for.
    bool isSettled_ = false;
};

/// Waits out the cool-down, and meanwhile keeps closing in on the target.
class IdleState final : public TBaseMoveState {
public:
    IdleState() : TBaseMoveState(StateConfig::STATE_IDLE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void OnAttackCDDone();

    UnitTimer time_;
};
