#pragma once

#include "battle/units/SpriteComp.h"
#include "foundation/frame/OwnedTimer.h"

/// Decides whether a unit attacks, follows or waits, and applies damage to it. Distances ignore the height.
class SpriteFightComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    /// Reads the attack interval and the ranges from the unit's `SpriteData`.
    void Init();
    /// Clears the target, the cool-down and the count of common attacks.
    void Reset();
    void Dispose() override { Reset(); }

    /// Attacks `enemy`, or follows `enemy` if the distance is too large for an attack. If `IsCanAttack(enemy)` is
    /// false, enters `IdleState` and returns false. A dead unit does not enter `IdleState`.
    bool Attack(Ref<TActor> enemy);
    void Hurt(int hurt, Ref<TActor> attack = {});

    /// True if `IsCanBeAttack` is true, the attack cool-down is over, and the enemy is alive.
    bool IsCanAttack(Ref<TActor> enemy) const;
    /// True if the unit is alive and neither flies nor teleports.
    bool IsCanBeAttack() const;
    bool IsTargetValid() const;
    bool IsInAttackRange(const TActor& enemy) const;
    /// True if the target is nearer than `SPRITE_MIN_ATK_RANGE`.
    bool IsInMinAttackRange() const;
    float MaxAttackRangeSquare() const { return maxAttackRangeSquare_; }

    OwnedTimer& AttackCDTime() { return attackCDTime_; }
    bool IsInAttackCD() const { return attackCDTime_.IsActive(); }
    /// In seconds, or -1 if there is no cool-down.
    float AttackCDRemainingTime() const { return attackCDTime_.RemainingTime(); }

    Ref<TActor> target;
    /// In seconds.
    float AttackTimeInterval = 0;

private:
    int NextSkillId();

    OwnedTimer attackCDTime_;
    float maxAttackRangeSquare_ = 0;
    float minAttackRangeSquare_ = 0;
    /// The number of common attacks since the last special attack.
    int commonAtkCount_ = 0;
};
