/*
 * Builds the data of a unit from its table row and keeps its attributes as a short list of id and
 * value pairs. `FromRow` replaces values that would break a fight before they enter the list, so
 * later readers such as the fight component need not check them. `GetAttribute` and `SetAttribute`
 * search the list from the front.
 */
#include "battle/units/SpriteData.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "battle/units/ContentFaults.h"
#include "foundation/config/rows/CArmyCfg.h"

namespace {

// The constructor increases this before use, so the first unit gets 1001. The 0 that `Dispose`
// writes is thus not the id of a new unit.
int lastSpriteId = 1000;

}  // namespace

std::shared_ptr<SpriteData> SpriteData::FromRow(ArmyRow row, SpriteCampEnum camp) {
    const auto data = std::make_shared<SpriteData>(row->ArmyType(), camp);
    data->ArmyTable = row;
    data->PrefabPath = camp == SpriteCampEnum::CAMP_ENEMY ? row->EnemyPrefab() : row->SelfPrefab();
    data->commonAttackId = row->Common();
    data->skillId = row->Skill();

    // The comparison with `otherwise` lets a default through that is not positive: a minimum range
    // of 0 is valid, but a speed of 0 is replaced by 20. NaN fails both comparisons and infinity
    // fails `isfinite`, so both are reported and replaced.
    const auto usable = [&](std::string_view column, float value, float otherwise) {
        if (value == otherwise || (value > 0 && std::isfinite(value))) return value;
        ContentFaults::Report(Format("ArmyCfg row {0}: {1} is {2}, with which nobody can fight; {3} is used instead",
                                     row->Id(), column, value, otherwise));
        return otherwise;
    };
    const float maxRange = usable("AtkRangeMax", row->AtkRangeMax(), 2);
    // If the table's maximum range is invalid, the default is used instead. Then ignore the table's minimum range too.
    // The minimum may be larger than the default maximum, and the unit would stop too far from its target to attack.
    const float minRange = maxRange == row->AtkRangeMax() ? usable("AtkRangeMin", row->AtkRangeMin(), 0) : 0;
    // A unit starts with full hit points, so both entries come from `MaxHp`. The hit points,
    // attack, defence and move type are copied from the row without a check.
    data->attributes_ = {
        {SpriteConfig::SPRITE_CURR_HP, row->MaxHp()},
        {SpriteConfig::SPRITE_MAX_HP, row->MaxHp()},
        {SpriteConfig::SPRITE_ATK, row->Atk()},
        {SpriteConfig::SPRITE_DEF, row->Def()},
        {SpriteConfig::SPRITE_MIN_ATK_RANGE, minRange},
        {SpriteConfig::SPRITE_MAX_ATK_RANGE, maxRange},
        {SpriteConfig::SPRITE_SHOOT_SPEED, usable("ShootSpeed", row->ShootSpeed(), 1000)},
        {SpriteConfig::SPRITE_PREWAR_MOVE_SPEED, usable("BeginSpeed", row->BeginSpeed(), 20)},
        {SpriteConfig::SPRITE_WAR_MOVE_SPEED, usable("MidSpeed", row->MidSpeed(), 20)},
        {SpriteConfig::SPRITE_MIN_ATK_RANGE_RANDOM_MOVE_TYPE, row->RndMoveType()},
    };
    return data;
}

SpriteData::SpriteData(int type, SpriteCampEnum camp) : Id(++lastSpriteId), SpriteType(type), SpriteCamp(camp) {}

float SpriteData::GetAttribute(int type) const {
    const auto found = std::ranges::find(attributes_, type, &std::pair<int, float>::first);
    return found == attributes_.end() ? 0 : found->second;
}

// Overwrites an existing entry instead of adding a second one, because `GetAttribute` returns the
// first match and would not see a later entry.
void SpriteData::SetAttribute(int type, float value) {
    const auto found = std::ranges::find(attributes_, type, &std::pair<int, float>::first);
    if (found == attributes_.end())
        attributes_.emplace_back(type, value);
    else
        found->second = value;
}

void SpriteData::Dispose() {
    Id = 0;
    SpriteType = SpriteConfig::SPRITE_TYPE_NONE;
    SpriteCamp = SpriteCampEnum::CAMP_NONE;
    AreaType = SoliderAreaEnum::SOLIDER_AREA_NONE;
    Army = nullptr;
    ArmyTable = nullptr;
    attributes_.clear();
}
