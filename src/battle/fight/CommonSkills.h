#pragma once

#include "battle/fight/TBaseSkillInfo.h"

namespace Game::Fight::Skill {

/// Hits the target alone.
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

/// Hits those who stand in a box at the moment of the blow. Without a projectile it may strike several times.
class CommonGroupSkillInfo final : public TBaseSkillInfo {
public:
    static constexpr int kRangeType = 2;

    using TBaseSkillInfo::TBaseSkillInfo;

    int GetSkillAttackRangeType() const override { return kRangeType; }
    void SkillCalculateHurt(Ref<TActor> target) override;
    /// The first enemies that the registry lists, not the nearest. Nobody once the attacker has fallen.
    std::vector<Ref<TActor>> FindGroupTarget(Ref<TActor> target) const;

private:
    void Land(TActor& target) override;
    void HitGroup(Ref<TActor> target);
    Task DelayCalculateHurt(Ref<TActor> target);

    /// The repeats of the latest attack.
    int currCaculateHurtCount_ = 0;
};

}  // namespace Game::Fight::Skill
