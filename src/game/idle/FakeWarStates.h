#pragma once

#include "battle/states/TBaseMoveState.h"

// A soldier of the idle battle goes round these three states without end. The last two are entered with the
// `Ref<TActor>` of their target.
namespace Game::State {

/// Waits out the cool-down, then looks for a target twice a second. A front soldier who finds none strolls about.
class FakeWarIdle final : public TBaseState {
public:
    FakeWarIdle() : TBaseState(StateConfig::FAKE_WAR_IDLE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void BeginSearch();
    void FindTarget();
    void IdleAround();

    UnitTimer timer_;
};

/// Chases the target until it is within reach, but five seconds at most. A back soldier shoots from where he stands.
class FakeWarMove final : public TBaseMoveState {
public:
    FakeWarMove() : TBaseMoveState(StateConfig::FAKE_WAR_MOVE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    /// Whether the soldier has left the state, to attack or because the target is gone.
    bool CheckCanAttack();
    void GiveUp();

    UnitTimer checkAttackTime_;
    UnitTimer findNewTargetTime_;
};

/// One blow at the target.
class FakeWarAttack final : public TBaseState {
public:
    FakeWarAttack() : TBaseState(StateConfig::FAKE_WAR_ATTACK) {}

    void Enter(const std::any& obj) override;

private:
    void AttackComplete();
};

}  // namespace Game::State
