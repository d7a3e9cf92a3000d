/*
 * Creates the skill object for a table row and decides when and whom it hurts. Without a
 * projectile, `SkillCalculateHurt` applies the hit at once or after `ImpactTime`; with one, it
 * returns early and the hit comes through `Land`. Both routes end in
 * `FightManager::CalculateHurt`, which the group skill calls with a list from `FindGroupTarget`.
 */
#include "battle/fight/CommonSkills.h"

#include "base/Format.h"
#include "battle/fight/FightManager.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/TActor.h"
#include "engine/tasks/Task.h"
#include "foundation/config/rows/CArmySkillCfg.h"

namespace Game::Fight::Skill {
namespace {

using Sprite::Fight::FightManager;

// Values of the column `RangeStyle` in the skill table.
constexpr int kBoxAhead = 1;
constexpr int kBoxAroundTarget = 2;

}  // namespace

std::unique_ptr<TBaseSkillInfo> SpriteSkillUtils::GetSkillInfo(TActor& actor, int skillId) {
    if (skillId < 1) return nullptr;
    const TBaseSkillInfo::SkillRow row = Cfg::C::CArmySkillCfg::I(skillId);
    // A missing row counts as range 0, which neither class uses, so it is reported like a wrong
    // `Range`. An id below 1 has already returned null without a report.
    const int range = row ? row->Range() : 0;
    if (range == CommonSingleSkillInfo::kRangeType) return std::make_unique<CommonSingleSkillInfo>(actor, row);
    if (range == CommonGroupSkillInfo::kRangeType) return std::make_unique<CommonGroupSkillInfo>(actor, row);
    ContentFaults::Report(Format("ArmySkillCfg row {0} is missing, or its Range is neither 1 nor 2", skillId));
    return nullptr;
}

void CommonSingleSkillInfo::SkillCalculateHurt(Ref<TActor> target) {
    if (GetSkillCalculateHurtTriggerType() != SkillCalculateHurtTriggerTypeEnum::TIME_TRIGGER) return;
    if (skill->ImpactTime() > 0)
        StartTask(DelayCalculateHurt(target));
    else
        FightManager::I().CalculateHurt(actor, target);
}

// Runs as a task owned by this skill, so `ResetEffect` stops it before the skill's members are
// gone. The attacker may die during the wait, and then the hit is dropped.
Task CommonSingleSkillInfo::DelayCalculateHurt(Ref<TActor> target) {
    co_await Wait::Seconds(skill->ImpactTime());
    if (!actor.Data->IsDie) FightManager::I().CalculateHurt(actor, target);
}

void CommonSingleSkillInfo::Land(TActor& target) {
    if (target.Data->IsDie) return;
    // Play the sound first, because a listener may destroy this skill during the hit.
    PlayAttackEffectSound();
    FightManager::I().CalculateHurt(actor, target);
}

void CommonGroupSkillInfo::SkillCalculateHurt(Ref<TActor> target) {
    currCaculateHurtCount_ = 0;
    if (GetSkillCalculateHurtTriggerType() != SkillCalculateHurtTriggerTypeEnum::TIME_TRIGGER) return;
    if (skill->ImpactTime() > 0)
        StartTask(DelayCalculateHurt(target));
    else
        HitGroup(target);
}

Task CommonGroupSkillInfo::DelayCalculateHurt(Ref<TActor> target) {
    // Lives in the coroutine's frame, so it can still be tested after the skill is destroyed. The
    // loop must test it before it reads any member.
    const Ref<CommonGroupSkillInfo> self = this;
    co_await Wait::Seconds(skill->ImpactTime());
    // The first hit is not counted as a repeat: with a `LastDmgCount` of 3, the loop hits four
    // times. A count of 0 gives one hit.
    while (!actor.Data->IsDie) {
        HitGroup(target);
        // A listener may have destroyed this skill.
        if (!self || currCaculateHurtCount_ >= skill->LastDmgCount()) break;
        ++currCaculateHurtCount_;
        co_await Wait::Seconds(skill->LastDmgInterval());
    }
}

void CommonGroupSkillInfo::Land(TActor& target) {
    PlayAttackEffectSound();
    HitGroup(target);
}

void CommonGroupSkillInfo::HitGroup(Ref<TActor> target) {
    FightManager::I().CalculateHurt(actor, FindGroupTarget(target));
}

std::vector<Ref<TActor>> CommonGroupSkillInfo::FindGroupTarget(Ref<TActor> target) const {
    // `CalculateHurt` does nothing with an empty list, so a dead attacker or a vanished target
    // simply produces no hit.
    if (actor.Data->IsDie || !target) return {};
    // In the idle battle, hit only the target, because the searches find only units of the real battle.
    const int style = actor.Data->IsOfIdleBattle() ? 0 : skill->RangeStyle();
    if (style != kBoxAhead && style != kBoxAroundTarget) return {target};
    const int width = skill->Width();
    const int length = skill->Length();
    if (width <= 0 || length <= 0) {
        ContentFaults::Report(
            Format("ArmySkillCfg row {0}: nobody stands in a box of {1} by {2}", skillId, width, length));
        return {target};
    }
    // The first box is placed by the attacker, the second by the target. Both searches get the
    // same size and the same limit on the number of units.
    return style == kBoxAhead ? SpriteManager::I().FindOtherCampNearSprite(actor, width, length, skill->TargetLim())
                              : SpriteManager::I().FindSurroundRectTarget(*target, width, length, skill->TargetLim());
}

}  // namespace Game::Fight::Skill
