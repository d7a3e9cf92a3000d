#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// An ordinary attack or a special skill. Times are in seconds.
struct CArmySkillCfg : ICfg {
    CArmySkillCfg() : ICfg("id") {}

    Column<std::string> Name{this, "name"};
    Column<int> Ani{this, "ani"};
    Column<int> ActionSound{this, "ActionSound", CellRule::RowOf("AudioCfg")};
    Column<float> ActionSoundTime{this, "ActionSoundTime"};
    /// 1 hits one target, 2 a group; any other value is no skill.
    Column<int> Range{this, "Range"};
    /// With a projectile the damage lands when its flight ends, without one after `ImpactTime`.
    Column<int> Bullet{this, "Bullet", CellRule::RowOf("BulletCfg")};
    Column<float> BulletTime{this, "BulletTime"};
    Column<std::optional<Json::Array>> Dmg{this, "Dmg"};
    Column<float> ImpactTime{this, "ImpactTime"};
    Column<std::string> LastDmg{this, "LastDmg"};
    Column<float> LastDmgTime{this, "LastDmgTime"};
    /// How often the delayed damage of a group skill without projectile repeats.
    Column<int> LastDmgCount{this, "LastDmgCount"};
    Column<float> LastDmgInterval{this, "LastDmgInterval"};
    Column<int> TargetRelation{this, "TargetRelation"};
    Column<int> Length{this, "Length"};
    Column<int> Width{this, "Width"};
    /// Where a group's targets are taken: 1 near the attacker, 2 around the target; otherwise the target alone.
    Column<int> RangeStyle{this, "RangeStyle"};
    Column<int> TargetLim{this, "TargetLim"};
    Column<std::string> AttackEffect{this, "AttackEffect", CellRule::AssetAt()};
    Column<int> AttackEffectSound{this, "AttackEffectSound", CellRule::RowOf("AudioCfg")};
    /// When there are too many hit effects at once, those with the higher number are shown.
    Column<int> AttackEffectMange{this, "AttackEffectMange"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CArmySkillCfg = H::CH<G::CArmySkillCfg>;
}
