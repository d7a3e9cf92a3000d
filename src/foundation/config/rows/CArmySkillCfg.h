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
    /// 1 for one target, 2 for a group. Other values disable the skill.
    Column<int> Range{this, "Range"};
    /// The projectile, which deals the damage at the end of its flight. If 0, the damage follows after `ImpactTime`.
    Column<int> Bullet{this, "Bullet", CellRule::RowOf("BulletCfg")};
    Column<float> BulletTime{this, "BulletTime"};
    Column<std::optional<Json::Array>> Dmg{this, "Dmg"};
    Column<float> ImpactTime{this, "ImpactTime"};
    Column<std::string> LastDmg{this, "LastDmg"};
    Column<float> LastDmgTime{this, "LastDmgTime"};
    /// The number of times that a group skill repeats its damage. Used only if `Bullet` is 0 and `ImpactTime` is not 0.
    Column<int> LastDmgCount{this, "LastDmgCount"};
    Column<float> LastDmgInterval{this, "LastDmgInterval"};
    Column<int> TargetRelation{this, "TargetRelation"};
    Column<int> Length{this, "Length"};
    Column<int> Width{this, "Width"};
    /// The targets of a group skill: 1 for the enemies in a box ahead of the attacker, 2 for those in a box around the
    /// target, otherwise only the target.
    Column<int> RangeStyle{this, "RangeStyle"};
    Column<int> TargetLim{this, "TargetLim"};
    Column<std::string> AttackEffect{this, "AttackEffect", CellRule::AssetAt()};
    Column<int> AttackEffectSound{this, "AttackEffectSound", CellRule::RowOf("AudioCfg")};
    /// The priority of the hit effect. If there are too many hit effects, only those with the highest priorities are
    /// shown.
    Column<int> AttackEffectMange{this, "AttackEffectMange"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CArmySkillCfg = H::CH<G::CArmySkillCfg>;
}
