/*
 * Runs the visible and audible side of a unit's two skills and of its own two effects.
 * `InitSkills` creates the skills from the ids in `SpriteData`, and the attack functions then find
 * them by id through `GetSkillInfo`. The unit's own effects come from the model through `Init` and
 * share one helper for starting and hiding. The skills are owned here, while the effects are only
 * referenced.
 */
#include "battle/units/SpriteEffectComp.h"

#include "battle/effects/TSEffect1.h"
#include "battle/fight/TBaseSkillInfo.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/scene/SceneObject.h"

using Game::Config::GameInstance;

namespace {

// Resets the effect even when it is to be played, so a second call restarts it and the callback of
// the cancelled run is not called. The new callback is set after the reset and before `OnInit`
// starts the effect.
void PlayOwnEffect(Ref<SpriteEffectComp::Effect> effect, bool active, SpriteEffectComp::EndCallback callback) {
    if (!effect) return;
    effect->ResetWithoutCallbacks();
    if (!active) return;
    effect->EffectActiveControl().ShowObjActivity(true);
    if (callback) effect->EffectDestoryCallBack().SetDestoryCallBack(std::move(callback));
    effect->OnInit();
}

}  // namespace

SpriteEffectComp::SpriteEffectComp(TActor& owner) : SpriteComp(owner) {}

SpriteEffectComp::~SpriteEffectComp() = default;

void SpriteEffectComp::Init(Ref<Effect> dieEffect, Ref<Effect> soliderEffect) {
    dieEffect_ = dieEffect;
    soliderEffect_ = soliderEffect;
    for (const Ref<Effect>& effect : {dieEffect_, soliderEffect_}) {
        if (effect) effect->IsFakeWarEff = actor.Data->IsOfIdleBattle();
    }
    // With `false`, the helper stops after the reset, so a new model does not show these effects
    // until they are asked for.
    PlayDieEffect(false);
    PlaySoliderEffect(false);
}

void SpriteEffectComp::InitSkills() {
    LoadSkill(commonSkillInfo_, actor.Data->commonAttackId);
    LoadSkill(specialSkillInfo_, actor.Data->skillId);
}

// Assigning the new skill destroys the old one. The result may be null, for example for a unit
// without a special skill, so the other methods test each skill before use.
void SpriteEffectComp::LoadSkill(std::unique_ptr<Skill>& skill, int skillId) {
    if (skill && skill->skillId == skillId) return;
    skill = Game::Fight::Skill::SpriteSkillUtils::GetSkillInfo(actor, skillId);
    if (skill && actor.Data->IsOfIdleBattle()) skill->SetEffectParent(EffectRoot());
}

Ref<SceneObject> SpriteEffectComp::EffectRoot() const {
    return actor.Data->IsOfIdleBattle() ? GameInstance::FakeWarEffectRootTran() : GameInstance::EffectRootTran();
}

void SpriteEffectComp::Reset() {
    if (commonSkillInfo_) commonSkillInfo_->ResetEffect();
    if (specialSkillInfo_) specialSkillInfo_->ResetEffect();
    PlayDieEffect(false);
    PlaySoliderEffect(false);
}

void SpriteEffectComp::Attack(int skillId, Ref<TActor> target) {
    PlaySkillEffect(skillId, target);
    if (const Ref<Skill> skill = GetSkillInfo(skillId)) skill->SkillCalculateHurt(target);
}

void SpriteEffectComp::PlaySkillEffect(int skillId, Ref<TActor> target) {
    useSkillId_ = skillId;
    if (const Ref<Skill> skill = GetSkillInfo(skillId)) {
        skill->PlaySkillEffect(target);
        skill->PlayActionSound();
    }
}

// If `skillId` is 0 and skill 7 was used last, `wanted` is 7. The common skill is compared first,
// so it is returned if both skills have the same id.
Ref<SpriteEffectComp::Skill> SpriteEffectComp::GetSkillInfo(int skillId) const {
    const int wanted = skillId < 1 ? useSkillId_ : skillId;
    for (Skill* const skill : {commonSkillInfo_.get(), specialSkillInfo_.get()}) {
        if (skill && skill->skillId == wanted) return skill;
    }
    return nullptr;
}

void SpriteEffectComp::PlayDieEffect(bool active, EndCallback callback) {
    PlayOwnEffect(dieEffect_, active, std::move(callback));
}

void SpriteEffectComp::PlaySoliderEffect(bool active, EndCallback callback) {
    PlayOwnEffect(soliderEffect_, active, std::move(callback));
}

// Changes only the visibility and does not reset or restart anything, unlike `PlayDieEffect`. The
// effect for teleporting is left as it is.
void SpriteEffectComp::ShowEffectObjActivity(bool active) {
    for (Skill* const skill : {commonSkillInfo_.get(), specialSkillInfo_.get()}) {
        if (skill) skill->ShowObjActivity(active, /*isContainRelation=*/true);
    }
    if (dieEffect_) dieEffect_->EffectActiveControl().ShowObjActivity(active);
}

void SpriteEffectComp::Dispose() {
    // The reset works through the skills, so it must come before they are destroyed.
    Reset();
    commonSkillInfo_.reset();
    specialSkillInfo_.reset();
}
