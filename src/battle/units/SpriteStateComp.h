#pragma once

#include "battle/states/FSM.h"
#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"
#include "foundation/frame/OwnedTimer.h"

/// Owns the state machine of a unit. Use this class to switch the unit's state. The class also handles the machine's
/// events. In a fight, these events lead to a cycle: follow, attack, wait for the cool-down, attack again.
class SpriteStateComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    FSM& Fsm() { return fsm_; }
    /// Starts to handle the machine's events. Further calls do nothing.
    void Init();

    void Stand();
    /// Requires that `STATE_MOVE` was added to the state machine. Otherwise only exits the current state and logs a
    /// message.
    void MoveTo(Vector3 position);
    void Follow(Ref<TActor> target);
    /// An id below 1 selects the common attack.
    void Attack(int skillId);
    /// Does nothing if the unit is dead.
    void Die();
    void Win();
    void Idle();

    void PrewarBehaviorFollow(Ref<TActor> target, bool isFollowPoint = false);
    void PrewarBehaviorFlyToPos(Vector3 position);
    void PrewarBehaviorFlashToPos(Vector3 position);
    void PrewarBehaviorMoveToPos(Vector3 position);

    // The states of the idle battle on the home screen.

    void FakeWarIdle();
    void FakeWarMove(Ref<TActor> target);
    void FakeWarAttack(Ref<TActor> target);

    void OnAdd() override;
    void OnRemove() override;
    void Dispose() override { Stand(); }

private:
    /// Switches to a state in which the unit does not fight, and cancels a delayed attack or first move.
    void Rest(int stateId);
    void OnFSMEvent(TEventDispatcher& sender, const XEventArgs& ea);
    void DecideAfterCooldown();
    void AttackTarget();
    void SeekTarget();

    FSM fsm_;
    /// Delays an attack after a cool-down by a random time, so that units do not all attack in the same frame.
    OwnedTimer attackRandomTimer_;
};
