#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// One kind of soldier at one army level. The ids 1 to 5 belong to the idle battle. The other ids are equal to 100000 +
/// 1000 * kind + level, so a merge results in the next id. The id 101001 replaces unknown ids in level files.
struct CArmyCfg : ICfg {
    static constexpr char kPortraitPath[] = "Assets/vt6/Vt6Demo/ResourceRoot/UI/AtlasTexture/SoldiersPortrait/{0}.png";

    CArmyCfg() : ICfg("id") {}

    Column<std::string> Name{this, "Name", CellRule::TextKey()};
    Column<std::string> Desc{this, "Desc", CellRule::TextKey()};
    /// The text for players below the game level `RndStage`. Contains the placeholder {0} for this level.
    Column<std::string> LockDesc{this, "LockDesc", CellRule::TextKey()};
    Column<std::string> UnlockDesc{this, "UnlockDesc", CellRule::TextKey()};
    Column<int> RndStage{this, "RndStage"};
    /// The kind of soldier.
    Column<int> ArmyType{this, "ArmyType"};
    /// The colour of the level badge: 2 green, 3 blue, 4 purple, 5 orange, 6 red.
    Column<int> Rarity{this, "Rarity"};
    /// The army level.
    Column<int> Quality{this, "Quality", CellRule::RowOf("ArmyLvUpCfg")};
    /// The number of soldiers in one army. Hit points, attack and defence are per soldier.
    Column<int> ArmyCount{this, "ArmyCount"};
    Column<int> CombatPoints{this, "CombatPoints"};
    Column<int> MaxHp{this, "MaxHp"};
    Column<int> Atk{this, "Atk"};
    Column<int> Def{this, "Def"};
    /// The time between two attacks, in milliseconds.
    Column<int> ShootSpeed{this, "ShootSpeed"};
    Column<float> AtkRangeMax{this, "AtkRangeMax"};
    Column<float> AtkRangeMin{this, "AtkRangeMin"};
    /// The speed before the fight, in twentieths of a unit per second.
    Column<int> BeginSpeed{this, "BeginSpeed"};
    /// The speed in the fight, in twentieths of a unit per second.
    Column<int> MidSpeed{this, "MidSpeed"};
    /// 0 means the radius of the soldier's template.
    Column<float> CollisionR{this, "CollisionR"};
    Column<int> RndMoveType{this, "RndMoveType"};
    /// The soldier's behaviour before the fight. Ignored for enemies if `BeginAi` is 0.
    Column<int> BeginTarget{this, "BeginTarget"};
    Column<int> BeginAi{this, "BeginAi"};
    Column<int> LevelUpId{this, "LevelUpId", CellRule::RowOf("ArmyCfg")};
    Column<int> Common{this, "Common", CellRule::RowOf("ArmySkillCfg")};
    Column<int> Skill{this, "Skill", CellRule::RowOf("ArmySkillCfg")};
    /// The number of common attacks before each use of the skill.
    Column<int> PerSkill{this, "PerSkill"};
    /// The tint of the player's soldiers, as RRGGBBAA. Used only if the name of the soldier's shader contains
    /// "SoliderWithColor".
    Column<std::string> SelfColor{this, "selfColor"};
    /// Like `SelfColor`, for the enemy's soldiers.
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
