#pragma once

#include "battle/states/TBaseMoveState.h"

// The states of a soldier in the idle battle. `FakeWarMove` and `FakeWarAttack` get their target as a `Ref<TActor>` in
// `Enter`.
namespace Game::State {

/// Waits until the attack cool-down has ended, then searches for a target twice a second. A front soldier without a
/// target walks around.
class FakeWarIdle final : public TBaseState {
public:
    FakeWarIdle() : TBaseState(StateConfig::FAKE_WAR_IDLE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void BeginSearch();
    void FindTarget();
    void IdleAround();

    OwnedTimer timer_;
};

/// Follows the target until the target is in attack range, for at most five seconds. A back soldier attacks without
/// moving.
class FakeWarMove final : public TBaseMoveState {
public:
    FakeWarMove() : TBaseMoveState(StateConfig::FAKE_WAR_MOVE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    /// Leaves the state and returns true if the target can be attacked or is dead.
    bool CheckCanAttack();
    void StopChase();

    OwnedTimer checkAttackTime_;
    OwnedTimer findNewTargetTime_;
};

/// Attacks the target once.
class FakeWarAttack final : public TBaseState {
public:
    FakeWarAttack() : TBaseState(StateConfig::FAKE_WAR_ATTACK) {}

    void Enter(const std::any& obj) override;

private:
    void AttackComplete();
};

}  // namespace Game::State
