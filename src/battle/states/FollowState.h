#pragma once

#include "battle/states/TBaseMoveState.h"

/// Follows a target, and attacks as soon as the target is in range. After a time-out, the unit looks for another
/// target.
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
    /// `timeout` is in seconds.
    FollowState(int stateId, float timeout) : TBaseMoveState(stateId), timeout_(timeout) {}

private:
    void CheckCanAttack();
    void FindNewTarget();

    const float timeout_;
    OwnedTimer checkAttackTime_;
    OwnedTimer findNewTargetTime_;
    /// True if the target was reached, has died or was given up. The time-out then has no effect.
    bool isFinished_ = false;
};

/// Follows the target until the attack cool-down ends.
class IdleState final : public TBaseMoveState {
public:
    IdleState() : TBaseMoveState(StateConfig::STATE_IDLE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void OnAttackCDDone();

    OwnedTimer time_;
};
