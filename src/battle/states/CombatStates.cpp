/*
 * Carries out the states by driving the unit's movement, animation and effect components.
 * Parameters arrive in a `std::any`, and each state that reads them must cope with their absence.
 */
#include "battle/states/CombatStates.h"

#include "battle/units/TActor.h"

void StandState::Enter(const std::any& /*obj*/) { actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_STAND); }

void AttackState::Attack(const std::any& obj) {
    // The pointer form of `any_cast` returns null for an empty value or another type instead of
    // throwing, so the common attack is then used.
    const auto* const params = std::any_cast<EnterParams>(&obj);
    const int skillId = params && params->skillId > 0 ? params->skillId : GetCurrAttackSkillId();
    const Ref<TActor> target = actor->FightComp().target;

    if (target) actor->AnimComp().Face(target->WorldPos());
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_ATTACK);
    actor->MoveComp().UpdateAgentAttackAvoidancePriority();
    actor->EffectComp().Attack(skillId, target);
}

int AttackState::GetCurrAttackSkillId() const { return actor->Data->commonAttackId; }

void WinState::Enter(const std::any& /*obj*/) {
    actor->MoveComp().Stop();
    actor->MoveComp().Enable(false);
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_SWING);
}

void MoveToPosState::Enter(const std::any& obj) {
    const auto* const params = std::any_cast<EnterParams>(&obj);
    if (!params) return;
    targetPos = params->targetPos;
    actor->MoveComp().WalkTo(*targetPos);
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_MOVE);
}

void MoveToPosState::Update() {
    if (targetPos) actor->AnimComp().Face(*targetPos);
}

void MoveToPosState::Exit(int /*nextStateId*/, const std::any& /*obj*/) {
    // The object is reused. Without the reset, a later entry without parameters would face the old
    // point.
    targetPos.reset();
    actor->MoveComp().Stop();
}
