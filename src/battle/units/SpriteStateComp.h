#pragma once

#include "battle/states/FSM.h"
#include "battle/timers/UnitTimer.h"
#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

/// Owns a unit's state machine. It is the only way to switch the unit's state, and its answers to the machine's events
/// close the loop of a fight: follow, attack, wait out the cool-down, attack again.
class SpriteStateComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    FSM& Fsm() { return fsm_; }
    /// Begins to answer the machine's events, once.
    void Init();

    void Stand();
    /// No unit has `STATE_MOVE` unless somebody has added it.
    void MoveTo(Vector3 position);
    void Follow(Ref<TActor> target);
    /// Below 1 for the common attack.
    void Attack(int skillId);
    /// Does nothing to the dead.
    void Die();
    void Win();
    void Idle();

    void PrewarBehaviorFollow(Ref<TActor> target, bool isFollowPoint = false);
    void PrewarBehaviorFlyToPos(Vector3 position);
    void PrewarBehaviorFlashToPos(Vector3 position);
    void PrewarBehaviorMoveToPos(Vector3 position);

    // The states of the idle battle, which are entered with the `Ref<TActor>` of their target.
    void FakeWarIdle();
    void FakeWarMove(Ref<TActor> target);
    void FakeWarAttack(Ref<TActor> target);

    void OnAdd() override;
    void OnRemove() override;
    void Dispose() override { Stand(); }

private:
    /// Into a state that nothing which was pending may lead out of.
    void Rest(int stateId);
    void OnFSMEvent(TEventDispatcher& sender, const XEventArgs& ea);
    void DecideAfterCooldown();
    void AttackTarget();
    void SeekTarget();

    FSM fsm_;
    /// Keeps a rank from striking in step.
    UnitTimer attackRandomTimer_;
};
