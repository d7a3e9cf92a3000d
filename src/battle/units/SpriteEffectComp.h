#pragma once

#include "battle/units/SpriteComp.h"

namespace Game::Effect {
class TSEffect1;
}
namespace Game::Fight::Skill {
class TBaseSkillInfo;
}

/// A unit's two skills, the puff in which it falls, and the effect of its flash.
class SpriteEffectComp final : public SpriteComp {
public:
    using Effect = Game::Effect::TSEffect1;
    using Skill = Game::Fight::Skill::TBaseSkillInfo;
    /// Called at the effect's reset.
    using EndCallback = Callback<const std::any&, Effect&>;

    explicit SpriteEffectComp(TActor& owner);
    ~SpriteEffectComp() override;

    /// Takes on the effects of a new model, and hides them. Either may be empty.
    void Init(Ref<Effect> dieEffect, Ref<Effect> soliderEffect);
    /// Makes the skills that the record names, keeping those that it has already.
    void InitSkills();
    /// Ends all that its skills and effects have begun.
    void Reset();

    /// A whole blow: what `PlaySkillEffect` shows, and the damage, which lands when the skill says so.
    void Attack(int skillId, Ref<TActor> target);
    /// Launches the skill's projectile and plays its sounds.
    void PlaySkillEffect(int skillId, Ref<TActor> target);
    /// Below 1: the one that was played last. Empty if the unit has no such skill.
    Ref<Skill> GetSkillInfo(int skillId) const;
    int UseSkillId() const { return useSkillId_; }

    /// Where its projectiles wait: each battle has its own.
    Ref<SceneObject> EffectRoot() const;

    void PlayDieEffect(bool active, EndCallback callback = {});
    void PlaySoliderEffect(bool active, EndCallback callback = {});
    void ShowEffectObjActivity(bool active);

    void Dispose() override;

private:
    void Learn(std::unique_ptr<Skill>& skill, int skillId);

    std::unique_ptr<Skill> commonSkillInfo_;
    std::unique_ptr<Skill> specialSkillInfo_;
    Ref<Effect> dieEffect_;
    Ref<Effect> soliderEffect_;
    int useSkillId_ = 0;
};
