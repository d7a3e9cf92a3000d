/*
 * Holds the combat rules of a unit. `Init` turns the attributes into squared ranges and an
 * interval, and `Attack` uses them to choose between waiting, following and striking, which it
 * hands to the state component. `Hurt` lowers the hit points in `SpriteData` and triggers the
 * death. `Init` must run again if the range or interval attributes change, since the values are
 * copied.
 */
#include "battle/units/SpriteFightComp.h"

#include "battle/scene/GameConfig.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "foundation/config/rows/CArmyCfg.h"

void SpriteFightComp::Init() {
    const SpriteData& data = *actor.Data;
    // Half of the maximum range counts, but all of the minimum range: 40 and 5 give the squares
    // 400 and 25.
    const float reach = data.GetAttribute(SpriteConfig::SPRITE_MAX_ATK_RANGE) / 2;
    const float leastRange = data.GetAttribute(SpriteConfig::SPRITE_MIN_ATK_RANGE);
    maxAttackRangeSquare_ = reach * reach;
    minAttackRangeSquare_ = leastRange * leastRange;
    AttackTimeInterval =
        data.GetAttribute(SpriteConfig::SPRITE_SHOOT_SPEED) * Game::Config::GameConfig::GAME_TIME_MILLISECOND_TO_SECOND;
}

void SpriteFightComp::Reset() {
    target = nullptr;
    commonAtkCount_ = 0;
    attackCDTime_.Stop();
}

bool SpriteFightComp::Attack(Ref<TActor> enemy) {
    if (!IsCanAttack(enemy)) {
        if (!actor.Data->IsDie) actor.StateComp().Idle();
        return false;
    }
    target = enemy;
    if (!IsInAttackRange(*enemy)) {
        actor.StateComp().Follow(enemy);
        return true;
    }
    // The cool-down starts only for a real strike, so a unit that merely follows can attack as
    // soon as it is in range.
    attackCDTime_.After(AttackTimeInterval);
    actor.StateComp().Attack(NextSkillId());
    return true;
}

int SpriteFightComp::NextSkillId() {
    constexpr int kCommonAttack = -1;
    const int special = actor.Data->skillId;
    // With `PerSkill` 3, the calls see the counts 0, 1 and 2 and return the common attack, then
    // the fourth sees 3 and returns the special skill. Without a special skill, the count does not
    // change.
    if (special < 1 || commonAtkCount_++ < actor.Data->ArmyTable->PerSkill()) return kCommonAttack;
    commonAtkCount_ = 0;
    return special;
}

void SpriteFightComp::Hurt(int hurt, Ref<TActor> /*attack*/) {
    SpriteData& data = *actor.Data;
    const bool isInvulnerable = data.FakeType == Game::Level::FakeTypeEnum::SELF_FAKE;
    // The result may be negative: 10 hit points minus 25 gives -15. Exactly 0 is also death.
    const float hitPoints = data.GetAttribute(SpriteConfig::SPRITE_CURR_HP) - (isInvulnerable ? 0 : hurt);
    data.SetAttribute(SpriteConfig::SPRITE_CURR_HP, hitPoints);
    if (hitPoints <= 0) actor.StateComp().Die();
}

bool SpriteFightComp::IsCanAttack(Ref<TActor> enemy) const {
    // The remaining time is -1 without a cool-down, so `<= 0` covers that case too. An enemy that
    // still flies or teleports passes this test, but `IsTargetValid` rejects it.
    return IsCanBeAttack() && AttackCDRemainingTime() <= 0 && enemy && !enemy->Data->IsDie;
}

bool SpriteFightComp::IsCanBeAttack() const { return !actor.Data->IsDie && !actor.Data->IsPrewareNoAttack; }

bool SpriteFightComp::IsTargetValid() const { return target && target->FightComp().IsCanBeAttack(); }

bool SpriteFightComp::IsInAttackRange(const TActor& enemy) const {
    return Vector3Utils::SquaredGroundDistance(actor.WorldPos(), enemy.WorldPos()) <= maxAttackRangeSquare_;
}

bool SpriteFightComp::IsInMinAttackRange() const {
    // The comparison is strict, so a minimum range of 0 makes this false at each distance.
    return target && Vector3Utils::SquaredGroundDistance(actor.WorldPos(), target->WorldPos()) < minAttackRangeSquare_;
}
