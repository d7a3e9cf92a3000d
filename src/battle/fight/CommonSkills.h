#pragma once

#include "battle/fight/TBaseSkillInfo.h"

namespace Game::Fight::Skill {

/// A skill that hurts only the target.
class CommonSingleSkillInfo final : public TBaseSkillInfo {
public:
    static constexpr int kRangeType = 1;

    using TBaseSkillInfo::TBaseSkillInfo;

    int GetSkillAttackRangeType() const override { return kRangeType; }
    void SkillCalculateHurt(Ref<TActor> target) override;

private:
    void Land(TActor& target) override;
    Task DelayCalculateHurt(Ref<TActor> target);
};

/// A skill that can hurt several enemies. A hit hurts the enemies in a box, up to a maximum number. In the idle battle,
/// or if the table specifies no box, a hit hurts only the target. Without a projectile, one attack may hit several
/// times.
class CommonGroupSkillInfo final : public TBaseSkillInfo {
public:
    static constexpr int kRangeType = 2;

    using TBaseSkillInfo::TBaseSkillInfo;

    int GetSkillAttackRangeType() const override { return kRangeType; }
    void SkillCalculateHurt(Ref<TActor> target) override;
    /// Returns enemies in the box, up to the skill's limit, but not always the nearest enemies. Without a box, and in
    /// the idle battle, returns only `target`. Returns nothing if the attacker is dead.
    std::vector<Ref<TActor>> FindGroupTarget(Ref<TActor> target) const;

private:
    void Land(TActor& target) override;
    void HitGroup(Ref<TActor> target);
    Task DelayCalculateHurt(Ref<TActor> target);

    /// The number of repeated hits of the current attack so far.
    int currCaculateHurtCount_ = 0;
};

}  // namespace Game::Fight::Skill
