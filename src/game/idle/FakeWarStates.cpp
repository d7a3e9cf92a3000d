/*
 * Drives each soldier of the idle battle through a loop of idle, move and attack. Idle waits for
 * the attack cooldown and searches for a target, move approaches it, and attack strikes and
 * returns to idle when the animation ends. The target is passed along as the argument of the state
 * change. It is also kept in the fight component, where the next idle state finds it again.
 */
#include "game/idle/FakeWarStates.h"

#include "battle/animation/AutoAnimator.h"
#include "battle/units/TActor.h"
#include "engine/maths/Random.h"
#include "game/idle/FakeWarConfig.h"
#include "game/idle/FakeWarManage.h"

using Game::Level::FakeSoliderTypeEnum;
using Game::Level::FakeWarConfig;

namespace Game::State {
namespace {

constexpr float kSearchSeconds = 0.5f;
constexpr float kReachCheckSeconds = 1;
constexpr float kLongestChaseSeconds = 5;
// A squared distance: front soldiers notice enemies closer than about 2.24 units.
constexpr float kSquaredSightOfFront = 5;

Ref<TActor> TargetIn(const std::any& obj) {
    // The pointer form of `any_cast` returns null for an empty or differently typed value instead
    // of throwing.
    const auto* target = std::any_cast<Ref<TActor>>(&obj);
    return target ? *target : nullptr;
}

Ref<TActor> NearestFoeOf(const TActor& soldier) {
    switch (soldier.Data->FakeSoliderType) {
        case FakeSoliderTypeEnum::SELF_FAKE_FRONT:
            return Level::FakeWarSelf::FindNearestActor(soldier, kSquaredSightOfFront);
        case FakeSoliderTypeEnum::SELF_FAKE_BACK:
            return Level::FakeWarSelf::FindNearestActor(soldier, std::numeric_limits<float>::max());
        // Enemies search only among the front soldiers, at any distance.
        default: return Level::FakeWarEnemy::FindNearestActor(soldier);
    }
}

void ShowAs(TActor& soldier, SpriteAnimStateEnum state) {
    if (soldier.AnimComp().AnimState() != state) soldier.AnimComp().SetAnimState(state);
}

}  // namespace

void FakeWarIdle::Enter(const std::any& /*obj*/) {
    ShowAs(*actor, SpriteAnimStateEnum::ANIM_STAND);
    const float coolDown = actor->FightComp().AttackCDRemainingTime();
    if (coolDown > 0) return timer_.After(coolDown, Bind(this, &FakeWarIdle::BeginSearch));
    BeginSearch();
}

void FakeWarIdle::Exit(int /*nextStateId*/, const std::any& /*obj*/) { timer_.Stop(); }

void FakeWarIdle::BeginSearch() {
    // Start the timer first. `FindTarget` may leave this state, and `Exit` then stops the timer;
    // started afterwards, it would keep running in the next state.
    timer_.Every(kSearchSeconds, Bind(this, &FakeWarIdle::FindTarget));
    FindTarget();
}

void FakeWarIdle::FindTarget() {
    SpriteFightComp& fight = actor->FightComp();
    // A kept target is not measured against the sight limit again.
    const bool keepsTarget =
        fight.IsTargetValid() && Sprite::FakeWar::FakeWarManage::I().IsInFakeWarArea(*fight.target);
    const Ref<TActor> target = keepsTarget ? fight.target : NearestFoeOf(*actor);
    if (!target) return IdleAround();
    fight.target = target;
    actor->StateComp().FakeWarMove(target);
}

void FakeWarIdle::IdleAround() {
    if (actor->Data->FakeSoliderType != FakeSoliderTypeEnum::SELF_FAKE_FRONT) return;
    // Each failed search picks a new goal up to 1 unit away on each axis, so x lies between 0.91
    // and 2.91.
    const Vector3 goal{FakeWarConfig::FakeIdleAreaPos.x + Random::Range(-1.0f, 1.0f), actor->WorldPos().y,
                       FakeWarConfig::FakeIdleAreaPos.z + Random::Range(-1.0f, 1.0f)};
    actor->MoveComp().SetMoveSpeed(FakeWarConfig::IdleMoveSpeed);
    actor->MoveComp().WalkTo(goal);
    ShowAs(*actor, SpriteAnimStateEnum::ANIM_MOVE);
    actor->AnimComp().Face(goal);
}

void FakeWarMove::Enter(const std::any& obj) {
    target = TargetIn(obj);
    // If the check has already changed the state, the timers below must not start.
    if (CheckCanAttack()) return;
    // Back soldiers never walk. They attack even if the check has just failed.
    if (actor->Data->FakeSoliderType == FakeSoliderTypeEnum::SELF_FAKE_BACK) {
        return actor->StateComp().FakeWarAttack(target);
    }
    checkAttackTime_.Every(kReachCheckSeconds, Bind(this, &FakeWarMove::CheckCanAttack));
    findNewTargetTime_.After(kLongestChaseSeconds, Bind(this, &FakeWarMove::StopChase));
    Init(target, /*followPoint=*/false);
    actor->MoveComp().SetMoveSpeed(FakeWarConfig::MoveAttackSpeed);
    actor->MoveComp().Enable(true);
    actor->MoveComp().SetStartNav();
    ShowAs(*actor, SpriteAnimStateEnum::ANIM_MOVE);
}

void FakeWarMove::Exit(int nextStateId, const std::any& obj) {
    TBaseMoveState::Exit(nextStateId, obj);
    // A late check could otherwise pull the soldier out of its next state.
    checkAttackTime_.Stop();
    findNewTargetTime_.Stop();
}

// Returns true if the soldier has left this state, be it to attack or, without a living target, to
// idle.
bool FakeWarMove::CheckCanAttack() {
    if (!TargetLives()) {
        actor->StateComp().FakeWarIdle();
        return true;
    }
    const SpriteFightComp& fight = actor->FightComp();
    if (!fight.IsInAttackRange(*target) || !fight.IsCanAttack(target) || !target->FightComp().IsCanBeAttack()) {
        return false;
    }
    actor->StateComp().FakeWarAttack(target);
    return true;
}

void FakeWarMove::StopChase() {
    // Without this, idle could keep the same target and resume the chase.
    actor->FightComp().target = nullptr;
    actor->StateComp().FakeWarIdle();
}

void FakeWarAttack::Enter(const std::any& obj) {
    const Ref<TActor> target = TargetIn(obj);
    if (!target) return;
    // The cooldown starts with the attack, so idle waits only for the rest: an interval of 2 s and
    // an animation of 0.5 s leave 1.5 s.
    actor->FightComp().AttackCDTime().After(actor->FightComp().AttackTimeInterval);
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_ATTACK);
    actor->AnimComp().Face(target->WorldPos());
    actor->MoveComp().UpdateAgentAttackAvoidancePriority();
    if (const Ref<AutoAnimator> frames = actor->AnimComp().Anim()) {
        frames->OnAnimSpriteReachEnd(Bind(this, &FakeWarAttack::AttackComplete));
    }

    // Checked only after the callback is set, so the soldier still returns to idle when the target
    // is already dead.
    if (target->Data->IsDie) return;
    actor->EffectComp().Attack(actor->Data->commonAttackId, target);
}

void FakeWarAttack::AttackComplete() {
    // The animation may end after the soldier has left this state, which must not interrupt the
    // new one.
    if (fsm->IsCurrStateId(id)) actor->StateComp().FakeWarIdle();
}

}  // namespace Game::State
