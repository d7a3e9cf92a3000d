#pragma once

#include "battle/units/SpriteComp.h"

namespace Game::Effect {
class TSEffect1;
}
namespace Game::Fight::Skill {
class TBaseSkillInfo;
}

/// The common and the special skill of a unit, and its effects for dying and teleporting.
class SpriteEffectComp final : public SpriteComp {
public:
    using Effect = Game::Effect::TSEffect1;
    using Skill = Game::Fight::Skill::TBaseSkillInfo;
    /// Called at the end of the effect, but not if the effect is cancelled.
    using EndCallback = Callback<const std::any&, Effect&>;

    explicit SpriteEffectComp(TActor& owner);
    ~SpriteEffectComp() override;

    /// Sets and hides the effects of a new model. Either effect may be null.
    void Init(Ref<Effect> dieEffect, Ref<Effect> soliderEffect);
    /// Creates the skills whose ids are in the unit's `SpriteData`. Keeps an existing skill if its id is the same.
    void InitSkills();
    /// Cancels the current attacks of both skills, and hides the effects for dying and teleporting.
    void Reset();

    /// Plays the effects of the skill and deals its damage.
    void Attack(int skillId, Ref<TActor> target);
    /// Plays the sounds and launches the projectile of the skill. The damage is dealt when the projectile arrives. For
    /// a skill without a projectile, this function deals no damage.
    void PlaySkillEffect(int skillId, Ref<TActor> target);
    /// An id below 1 selects the skill that was used last. Returns null if the unit has no such skill.
    Ref<Skill> GetSkillInfo(int skillId) const;
    int UseSkillId() const { return useSkillId_; }

    /// Returns the parent object of the projectiles. The real battle and the idle battle have different parent objects.
    Ref<SceneObject> EffectRoot() const;

    void PlayDieEffect(bool active, EndCallback callback = {});
    void PlaySoliderEffect(bool active, EndCallback callback = {});
    void ShowEffectObjActivity(bool active);

    void Dispose() override;

private:
    void LoadSkill(std::unique_ptr<Skill>& skill, int skillId);

    std::unique_ptr<Skill> commonSkillInfo_;
    std::unique_ptr<Skill> specialSkillInfo_;
    Ref<Effect> dieEffect_;
    Ref<Effect> soliderEffect_;
    int useSkillId_ = 0;
};
