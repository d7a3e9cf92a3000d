/*
 * Registers a unit's states with its state machine, turns calls into state switches, and turns the
 * machine's events into the next decision. The end of an attack leads to idling. The end of the
 * cool-down leads to a win, a search for a target, or another attack after a short random delay.
 * That attack goes through the fight component, not straight to the machine. `Init` must have run
 * before the events have an effect here.
 */
#include "battle/units/SpriteStateComp.h"

#include "battle/fight/FightManager.h"
#include "battle/states/CombatStates.h"
#include "battle/states/DieState.h"
#include "battle/states/FollowState.h"
#include "battle/states/PrewarStates.h"
#include "battle/units/TActor.h"
#include "engine/maths/Random.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "game/idle/FakeWarStates.h"

using Game::Sprite::Fight::FightManager;

namespace {

// In seconds. Two units whose cool-downs end together may attack, for example, after 0.05 and
// 0.15.
constexpr float kMaxAttackDelay = 0.2f;

}  // namespace

void SpriteStateComp::OnAdd() {
    // The machine gets its unit before states are added or updated. A state must be added here
    // before a switch to its id can enter it.
    fsm_.Setup(actor);
    fsm_.AddState(std::make_unique<PrewarBehaviorFollowState>());
    fsm_.AddState(std::make_unique<PrewarBehaviorMoveToPosState>());
    fsm_.AddState(std::make_unique<PrewarBehaviorFlyToPosState>());
    fsm_.AddState(std::make_unique<PrewarBehaviorFlashToPosState>());
    fsm_.AddState(std::make_unique<StandState>());
    fsm_.AddState(std::make_unique<FollowState>());
    fsm_.AddState(std::make_unique<AttackState>());
    fsm_.AddState(std::make_unique<DieState>());
    fsm_.AddState(std::make_unique<WinState>());
    fsm_.AddState(std::make_unique<IdleState>());
    fsm_.AddState(std::make_unique<Game::State::FakeWarMove>());
    fsm_.AddState(std::make_unique<Game::State::FakeWarIdle>());
    fsm_.AddState(std::make_unique<Game::State::FakeWarAttack>());
    // Registered under `this`, although the callback belongs to `fsm_`, because `OnRemove`
    // unregisters with the same key.
    Qelt::FrameUpdateMgr::RegisterLateUpdate(this, Bind(&fsm_, &FSM::Update));
}

void SpriteStateComp::OnRemove() { Qelt::FrameUpdateMgr::UnregisterLateUpdate(this); }

void SpriteStateComp::Init() {
    // `TActor` calls this after each successful model set-up. Without the check, a second model
    // would add a second listener, and each event would be handled twice.
    if (fsm_.eventListener.IsEmpty()) fsm_.eventListener.Add(Bind(this, &SpriteStateComp::OnFSMEvent));
}

void SpriteStateComp::Stand() { Rest(StateConfig::STATE_STAND); }

void SpriteStateComp::Die() {
    // Call this before setting `IsDie`. If the flag is already set, the die state is not entered.
    if (!actor.Data->IsDie) Rest(StateConfig::STATE_DIE);
}

void SpriteStateComp::Win() { Rest(StateConfig::STATE_WIN); }

void SpriteStateComp::Rest(int stateId) {
    // The timer stops before the switch. Otherwise a delayed attack could fire up to 0.2 seconds
    // later and pull the unit out of its resting, winning or dying state.
    attackRandomTimer_.Stop();
    actor.PrewarComp().Cancel();
    fsm_.SwitchState(stateId);
}

void SpriteStateComp::MoveTo(Vector3 position) {
    fsm_.SwitchState(StateConfig::STATE_MOVE, MoveToPosState::EnterParams{position});
}

void SpriteStateComp::Follow(Ref<TActor> target) {
    fsm_.SwitchState(StateConfig::STATE_FOLLOW, FollowState::EnterParams{target});
}

void SpriteStateComp::Attack(int skillId) {
    // A direct attack replaces a delayed one, which would otherwise start a second attack shortly
    // afterwards.
    attackRandomTimer_.Stop();
    fsm_.SwitchState(StateConfig::STATE_ATTACK, AttackState::EnterParams{skillId});
}

void SpriteStateComp::Idle() { fsm_.SwitchState(StateConfig::STATE_IDLE); }

void SpriteStateComp::PrewarBehaviorFollow(Ref<TActor> target, bool isFollowPoint) {
    fsm_.SwitchState(StateConfig::PREWAR_BEHAVIOR_FOLLOW_STATE, FollowState::EnterParams{target, isFollowPoint});
}

void SpriteStateComp::PrewarBehaviorFlyToPos(Vector3 position) {
    fsm_.SwitchState(StateConfig::PREWAR_BEHAVIOR_FLY_TO_POS_STATE, PrewarBehaviorFlyToPosState::EnterParams{position});
}

void SpriteStateComp::PrewarBehaviorFlashToPos(Vector3 position) {
    fsm_.SwitchState(StateConfig::PREWAR_BEHAVIOR_FLASH_TO_POS_STATE,
                     PrewarBehaviorFlashToPosState::EnterParams{position});
}

void SpriteStateComp::PrewarBehaviorMoveToPos(Vector3 position) {
    fsm_.SwitchState(StateConfig::PREWAR_BEHAVIOR_MOVETO_POS_STATE,
                     PrewarBehaviorMoveToPosState::EnterParams{position});
}

void SpriteStateComp::FakeWarIdle() { fsm_.SwitchState(StateConfig::FAKE_WAR_IDLE); }
// The fake war states take the bare target as their parameter, whereas the follow and attack
// states take an `EnterParams`.
void SpriteStateComp::FakeWarMove(Ref<TActor> target) { fsm_.SwitchState(StateConfig::FAKE_WAR_MOVE, target); }
void SpriteStateComp::FakeWarAttack(Ref<TActor> target) { fsm_.SwitchState(StateConfig::FAKE_WAR_ATTACK, target); }

void SpriteStateComp::OnFSMEvent(TEventDispatcher& /*sender*/, const XEventArgs& ea) {
    // A unit that died during an attack still gets the event for the end of its attack animation. Ignore it.
    if (actor.Data->IsDie) return;

    if (ea.name == StateConfig::EVENT_FSM_ATTACK_COMPLETE) return Idle();
    if (ea.name == StateConfig::EVENT_FSM_ATTACK_CD_COMPLETE) return DecideAfterCooldown();
    if (ea.name == StateConfig::EVENT_FSM_TARGET_INVALID) return DecideAfterCooldown();
    if (ea.name == StateConfig::EVENT_FSM_FIND_NEW_TARGET) return SeekTarget();
    if (ea.name == StateConfig::EVENT_FSM_STATE_COMPLETE) return Stand();
    if (ea.name == StateConfig::EVENT_FSM_TARGET_IN_ATTACK_RANGE) {
        // The pointer form of `any_cast` returns null if the event carries another type or no
        // data, so such an event leads to a search instead of an exception.
        const auto* const target = std::any_cast<Ref<TActor>>(&ea.data);
        if (target && *target && (*target)->FightComp().IsCanBeAttack())
            actor.FightComp().Attack(*target);
        else
            SeekTarget();
    }
}

void SpriteStateComp::DecideAfterCooldown() {
    // The end of the fight is checked first, so that a survivor whose target has just died wins
    // instead of looking for a new one.
    if (FightManager::I().IsFightDone()) return Win();
    if (!actor.FightComp().IsTargetValid()) return SeekTarget();
    // A state may dispatch the event in every frame. Do not restart a delay that is already running.
    if (attackRandomTimer_.IsActive()) return;
    attackRandomTimer_.After(Random::Range(0.0f, kMaxAttackDelay), Bind(this, &SpriteStateComp::AttackTarget));
}

// The target is read when the timer fires, not when the delay starts, so a target changed in
// between is the one attacked.
void SpriteStateComp::AttackTarget() { actor.FightComp().Attack(actor.FightComp().target); }

void SpriteStateComp::SeekTarget() { FightManager::I().SoldierBehavior(actor); }
