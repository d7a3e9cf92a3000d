/*
 * Builds the enemy's side from a level file or a practice text, and looks up the rewards of a
 * level. `InitGameLevel` reads and checks the rows, and `CreateGameLevelArmy` then places soldiers
 * for their nonzero army ids. A failure at either stage leaves `actorList` empty, which
 * `UpdateSpriteAliveCount` does not take for a victory. `ArmyRecovery` takes the same path with
 * pooled soldiers. The attributes follow the current level of `GameLevelMgr`, not the `level`
 * argument, so a practice must be set there before the level is built.
 */
#include "battle/levels/GameLevel.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Guard.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteFactory.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/LayerUtils.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/TActor.h"
#include "engine/scene/SceneObject.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CDifficultyCfg.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "net/events/EventMgr.h"

namespace {

constexpr int kLastLevelWithRow = 500;
/// The row with the diamonds and the army for levels above `kLastLevelWithRow`.
constexpr int kLateRewardLevel = 495;
/// Replaces unknown army ids of a level file.
constexpr int kStandInArmy = 101001;

// Up to level 500, each level reads its own row and `payingDigit` has no effect. Above that, with
// digit 5, level 515 reads row 495, but level 510 gets null, which the callers turn into 0.
Cfg::Row<Cfg::G::CLevelRewardCfg> RewardRowOf(int level, int payingDigit) {
    if (level <= kLastLevelWithRow) return Cfg::C::CLevelRewardCfg::I(level);
    return level % 10 == payingDigit ? Cfg::C::CLevelRewardCfg::I(kLateRewardLevel) : nullptr;
}

/// Returns the difficulty of a level above `kLastLevelWithRow`, divided by the difficulty of `kLastLevelWithRow`.
/// Outside the ranges in `CDifficultyCfg`, the result is 1 plus 0.1 for each level above `kLastLevelWithRow`.
float LateGrowthAt(int level) {
    const auto between = [&](int fromStage, float from, int toStage, float to) {
        return Maths::Mix(from, to,
                          (static_cast<float>(level) - fromStage) / (static_cast<float>(toStage) - fromStage));
    };
    const auto& curve = Cfg::C::CDifficultyCfg::RawList();
    // Adding 1 to `point` instead of subtracting 1 from the unsigned size keeps the loop from
    // wrapping around when the table is empty.
    for (size_t point = 0; point + 1 < curve.size(); ++point) {
        const auto [from, to] = std::pair(curve[point], curve[point + 1]);
        // A range includes its first stage but not its last, so a level on a boundary belongs to
        // the range that starts there. Two points with the same stage never match, which rules out
        // a division by zero.
        if (from->Stage() > level || level >= to->Stage()) continue;
        return between(from->Stage(), from->DifficultyKey(), to->Stage(), to->DifficultyKey());
    }
    // The weight may exceed 1 here. For level 510 it is (510 - 500) / (501 - 500) = 10, which
    // gives 1 + 10 * 0.1 = 2.
    return between(kLastLevelWithRow, 1, kLastLevelWithRow + 1, 1.1f);
}

/// Returns NaN if the table has no row for the level.
float DifficultyAt(int level) {
    // Levels above 500 use row 500 as their base, so without that row all of them get NaN.
    const auto row = Cfg::C::CLevelRewardCfg::I(std::min(level, kLastLevelWithRow));
    if (!row) return std::numeric_limits<float>::quiet_NaN();
    return level <= kLastLevelWithRow ? row->DifficultyNum() : LateGrowthAt(level) * row->DifficultyNum();
}

}  // namespace

int GameLevel::GetLevelRewardGem(int level) {
    const auto row = RewardRowOf(level, /*payingDigit=*/5);
    return row ? row->RewardGem() : 0;
}

int GameLevel::GetLevelRewardArmy(int level) {
    const auto row = RewardRowOf(level, /*payingDigit=*/0);
    return row ? row->RewardArmy() : 0;
}

Vector3 GameLevel::GetSoldierPos(int i, int j, bool isEventNumberRow) {
    Vector3 place = ArmyConfig::GAME_LEVEL_ARMY_POS.at(i).at(j);
    // The shift is applied before scaling, so it is half a step of the grid and not half a world
    // unit.
    if (isEventNumberRow) place.x -= 0.5f;
    return ArmyConfig::ENEMY_ARMY_CENTER_POS_OFFSET + place * ArmyConfig::ARMY_SOLDIER_POS_SCALE;
}

void GameLevel::InitGameLevel(int level, bool isRecovery) {
    const std::optional<Practice>& practice = GameLevelMgr::I().CurrentPractice();
    // The text of a practice takes precedence over the file. `level` then serves only for the
    // error message.
    Result<GameLevelUtils::Rows> rows = practice && practice->levelText
                                            ? GameLevelUtils::ParseLevelText(*practice->levelText)
                                            : GameLevelUtils::LoadGameLevel(level);
    if (rows && !GameLevelUtils::HasSoldiers(*rows)) rows = Failure{"it has no soldiers"};
    // The negated comparison also catches NaN, which `DifficultyAt` returns for a missing row. `x
    // <= 0` would let NaN through to the attributes.
    if (rows && !(GetCurLevelDifficultFactor() > 0))
        rows = Failure{"LevelRewardCfg has no usable DifficultyNum for it"};
    if (!rows) ContentFaults::Report(Format("Level {0} cannot be built: {1}", level, rows.Error()));
    // After a failure, the empty rows still go through `CreateGameLevelArmy`, which clears the old
    // soldiers and resets the counts.
    gameLevelList_ = rows ? std::move(*rows) : GameLevelUtils::Rows();
    CreateGameLevelArmy(isRecovery);
}

void GameLevel::CreateGameLevelArmy(bool isRecovery) {
    constexpr int kGridRows = ArmyConfig::GAME_LEVLE_ARMY_ROW_COUNT;
    const int rowCount = std::ssize(gameLevelList_);
    // Centres the rows in the grid of 21. Five rows give (21 - 5) / 2 = 8, so they occupy the grid
    // rows 8 to 12.
    const int firstRow = (kGridRows - rowCount) / 2;
    bool isComplete = true;

    actorList.clear();
    for (int row = firstRow; row < firstRow + rowCount; ++row) {
        const std::vector<int>& armyIds = gameLevelList_[row - firstRow];
        // After the first failure, this condition stops the current row and skips the remaining
        // ones.
        for (int depth = 0; depth < std::ssize(armyIds) && isComplete; ++depth) {
            if (armyIds[depth] == 0) continue;
            // Row and column are swapped: the front is row 0 in the area map, but column 0 in a level file.
            isComplete = AddSoldier(armyIds[depth], ArmyFormationUtils::GetSoliderAreaInfo(depth, row),
                                    GetSoldierPos(row, depth, rowCount % 2 == 0), isRecovery);
        }
    }
    // The player must not win against an incomplete level. A fight without enemies is lost: see `EnemyArmyFindTarget`.
    if (!isComplete) RemoveSoldiers();

    // Must follow `RemoveSoldiers`, so that an incomplete level counts 0 soldiers.
    LevelSoliderCount = aliveSpriteCount_ = std::ssize(actorList);
    ArmyConfig::ENEMY_ARMY_CENTER_POS = GetSoldierPos(kGridRows / 2, kGridRows / 2, /*isEventNumberRow=*/true);
}

bool GameLevel::AddSoldier(int armyId, SoliderAreaEnum areaType, Vector3 position, bool isRecovery) {
    SpriteData::ArmyRow army = Cfg::C::CArmyCfg::I(armyId);
    if (!army) army = Cfg::C::CArmyCfg::I(kStandInArmy);
    if (!army) {
        ContentFaults::Report(Format("ArmyCfg lacks the row {0}, which stands in for unknown armies", kStandInArmy));
        return false;
    }
    TActor& soldier = *(isRecovery ? RecoveryArmySoldier(army) : CreateSoldier(army));
    // The soldier is listed before `IsInitDone` is checked. If the check fails,
    // `CreateGameLevelArmy` removes it together with the others.
    actorList.emplace_back(soldier);
    soldier.Reset(position, areaType);
    LayerUtils::SetGameObjectLayer(LayerUtils::LAYER_SPRITE, *soldier.gameObject(), /*includeChildren=*/true);

    // A pooled soldier still has the attributes of its last fight and army level, so all four are
    // written again. Current and maximum hit points get the same value, so the soldier starts
    // unhurt.
    const int hitPoints = GetArmyLevelAttribute(SpriteConfig::SPRITE_MAX_HP, army->MaxHp());
    soldier.Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, hitPoints);
    soldier.Data->SetAttribute(SpriteConfig::SPRITE_MAX_HP, hitPoints);
    soldier.Data->SetAttribute(SpriteConfig::SPRITE_ATK, GetArmyLevelAttribute(SpriteConfig::SPRITE_ATK, army->Atk()));
    soldier.Data->SetAttribute(SpriteConfig::SPRITE_DEF, GetArmyLevelAttribute(SpriteConfig::SPRITE_DEF, army->Def()));
    return soldier.IsInitDone;
}

Ref<TActor> GameLevel::CreateSoldier(SpriteData::ArmyRow army) {
    return SpriteFactory::CreateSprite(SpriteData::FromRow(army, SpriteCampEnum::CAMP_ENEMY)).get();
}

/// Returns a pooled soldier of the same kind, or creates a soldier if the pool has none. The pooled soldier may have
/// had another army level. Its range, speed and skills are not updated, so they must be the same at all levels.
Ref<TActor> GameLevel::RecoveryArmySoldier(SpriteData::ArmyRow army) {
    const Ref<TActor> soldier = SpriteManager::I().FindIdleSprite(SpriteCampEnum::CAMP_ENEMY, army->ArmyType());
    if (!soldier) return CreateSoldier(army);
    // The data still names the prefab of the former army level, so the path is replaced before
    // `Startup`.
    soldier->Data->PrefabPath = army->EnemyPrefab();
    soldier->Startup();
    return soldier;
}

void GameLevel::RemoveSoldiers() {
    actorList.clear();
    SpriteManager::I().ControllerOf(SpriteCampEnum::CAMP_ENEMY).ClearAreaSprite();
    SpriteManager::I().RecoveryActiveSprite(SpriteCampEnum::CAMP_ENEMY);
}

void GameLevel::ArmyRecovery() {
    // The old soldiers must be released first, because `RecoveryArmySoldier` looks for idle ones.
    RemoveSoldiers();
    InitGameLevel(GameLevelMgr::I().CurrentLevelFile(), /*isRecovery=*/true);
    Guard([] { EventMgr::FireEvent(TEventType::UpdateEnemySpriteCount); });
}

void GameLevel::UpdateSpriteAliveCount() {
    aliveSpriteCount_ = std::ranges::count_if(actorList, [](const Ref<TActor>& unit) { return unit->IsStanding(); });
    // A level without soldiers also has no living ones, so the second condition keeps a level that
    // could not be built from counting as won.
    if (aliveSpriteCount_ == 0 && !actorList.empty()) {
        Game::Sprite::Fight::FightManager::I().FightEnd(SpriteCampEnum::CAMP_SELF);
    }
    Guard([] { EventMgr::FireEvent(TEventType::UpdateEnemySpriteCount); });
}

float GameLevel::GetCurLevelDifficultFactor() {
    const std::optional<Practice>& practice = GameLevelMgr::I().CurrentPractice();
    // Bypasses the cache, which is keyed by level only. A stored override would otherwise remain
    // for later fights on the same level.
    if (practice && practice->difficulty) return *practice->difficulty;
    const int level = GameLevelMgr::I().CurrentLevel();
    const auto [cached, isNew] = cacheDifficultFactor_.try_emplace(level);
    // NaN is cached as well, so a level without a row is looked up once per `GameLevel`.
    if (isNew) cached->second = DifficultyAt(level);
    return cached->second;
}

int GameLevel::GetArmyLevelAttribute(int type, int baseAttr) {
    const bool scales =
        type == SpriteConfig::SPRITE_MAX_HP || type == SpriteConfig::SPRITE_ATK || type == SpriteConfig::SPRITE_DEF;
    // The product is truncated: a factor of 1.25 turns 90 into 112. With a factor of 0.5, a base
    // of 1 would become 0, so the result is raised to 1.
    return std::max(1, scales ? Maths::TruncateToInt(GetCurLevelDifficultFactor() * baseAttr) : baseAttr);
}
