#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// One kind of soldier at one army level. The id is 100000 + 1000 * kind + level, so a merge gives the next id. Row
/// 101001 stands in for an id that a level file names in vain.
struct CArmyCfg : ICfg {
    static constexpr char kPortraitPath[] = "Assets/vt6/Vt6Demo/ResourceRoot/UI/AtlasTexture/SoldiersPortrait/{0}.png";

    CArmyCfg() : ICfg("id") {}

    Column<std::string> Name{this, "Name", CellRule::TextKey()};
    Column<std::string> Desc{this, "Desc", CellRule::TextKey()};
    /// Shown below the game level `RndStage`, which is its {0}.
    Column<std::string> LockDesc{this, "LockDesc", CellRule::TextKey()};
    Column<std::string> UnlockDesc{this, "UnlockDesc", CellRule::TextKey()};
    Column<int> RndStage{this, "RndStage"};
    /// The kind.
    Column<int> ArmyType{this, "ArmyType"};
    /// 2 green, 3 blue, 4 purple, 5 orange.
    Column<int> Rarity{this, "Rarity"};
    /// The army level.
    Column<int> Quality{this, "Quality", CellRule::RowOf("ArmyLvUpCfg")};
    /// Soldiers in one army. Hit points, attack and defence are those of one soldier.
    Column<int> ArmyCount{this, "ArmyCount"};
    Column<int> CombatPoints{this, "CombatPoints"};
    Column<int> MaxHp{this, "MaxHp"};
    Column<int> Atk{this, "Atk"};
    Column<int> Def{this, "Def"};
    /// Milliseconds between two attacks.
    Column<int> ShootSpeed{this, "ShootSpeed"};
    Column<float> AtkRangeMax{this, "AtkRangeMax"};
    Column<float> AtkRangeMin{this, "AtkRangeMin"};
    /// Before the fight, in twentieths of a unit a second.
    Column<int> BeginSpeed{this, "BeginSpeed"};
    /// In the fight, in twentieths of a unit a second.
    Column<int> MidSpeed{this, "MidSpeed"};
    /// 0 keeps the radius of the soldier's template.
    Column<float> CollisionR{this, "CollisionR"};
    Column<int> RndMoveType{this, "RndMoveType"};
    /// What the soldier does before the fight; an enemy does it only if `BeginAi` is not 0.
    Column<int> BeginTarget{this, "BeginTarget"};
    Column<int> BeginAi{this, "BeginAi"};
    Column<int> LevelUpId{this, "LevelUpId", CellRule::RowOf("ArmyCfg")};
    Column<int> Common{this, "Common", CellRule::RowOf("ArmySkillCfg")};
    Column<int> Skill{this, "Skill", CellRule::RowOf("ArmySkillCfg")};
    /// Common attacks before each use of the skill.
    Column<int> PerSkill{this, "PerSkill"};
    /// The tint of the player's soldiers, as RRGGBBAA.
    Column<std::string> SelfColor{this, "selfColor"};
    /// The tint of the enemy's soldiers, as RRGGBBAA.
    Column<std::string> EnemyColor{this, "enemyColor"};
    Column<std::string> Icon{this, "Icon", CellRule::SpriteIn("SoldiersCardAtlas")};
    Column<std::string> SelfPrefab{this, "selfPrefab", CellRule::AssetAt()};
    Column<std::string> EnemyPrefab{this, "enemyPrefab", CellRule::AssetAt()};
    Column<std::string> Image{this, "Image", CellRule::SpriteIn("SoldiersCardSquareAtlas")};
    Column<std::string> PortraitImage{this, "portraitImage", CellRule::AssetAt(kPortraitPath)};
    Column<int> RecycleMoney{this, "RecycleMoney"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CArmyCfg = H::CH<G::CArmyCfg>;
}
