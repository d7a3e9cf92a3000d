#pragma once

#include "battle/timers/UnitTimer.h"
#include "battle/units/SpriteComp.h"

/// Decides whether a unit strikes, walks up or waits, and takes the damage that it is dealt. Distances are those on
/// the ground.
class SpriteFightComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    /// Reads interval and ranges from the record.
    void Init();
    /// No target, no cool-down, and the full count to the next special.
    void Reset();
    void Dispose() override { Reset(); }

    /// Strikes the enemy or follows him. False if it cannot now; a living unit then goes idle.
    bool Attack(Ref<TActor> enemy);
    void Hurt(int hurt, Ref<TActor> attack = {});

    /// Whether the unit is alive and ready, and the enemy alive.
    bool IsCanAttack(Ref<TActor> enemy) const;
    bool IsCanBeAttack() const;
    bool IsTargetValid() const;
    bool IsInAttackRange(const TActor& enemy) const;
    /// Whether `target` is nearer than `SPRITE_MIN_ATK_RANGE`.
    bool IsInMinAttackRange() const;
    float MaxAttackRangeSquare() const { return maxAttackRangeSquare_; }

    UnitTimer& AttackCDTime() { return attackCDTime_; }
    bool IsInAttackCD() const { return attackCDTime_.IsActive(); }
    /// -1 without a cool-down.
    float AttackCDRemainingTime() const { return attackCDTime_.RemainingTime(); }

    Ref<TActor> target;
    /// Seconds.
    float AttackTimeInterval = 0;

private:
    int NextSkillId();

    UnitTimer attackCDTime_;
    float maxAttackRangeSquare_ = 0;
    float minAttackRangeSquare_ = 0;
    /// Since the last special.
    int commonAtkCount_ = 0;
};
