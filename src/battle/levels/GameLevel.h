#pragma once

#include <map>

#include "battle/levels/GameLevelUtils.h"
#include "battle/units/SpriteData.h"
#include "engine/maths/Vector3.h"

/// The enemy's side: the soldiers of a level file, with attributes scaled for the current level.
class GameLevel {
public:
    /// Returns the diamonds for winning `level`. Above level 500, only levels that end in 5 give diamonds.
    static int GetLevelRewardGem(int level);
    /// Returns the id of the army that the player gets for winning `level`. Above level 500, only levels that end in 0
    /// give an army.
    static int GetLevelRewardArmy(int level);
    /// Returns the world position for row `i` and column `j` of `ArmyConfig::GAME_LEVEL_ARMY_POS`. `isEventNumberRow`
    /// moves the position half a grid step to the front.
    static Vector3 GetSoldierPos(int i, int j, bool isEventNumberRow);

    /// `level` is the number of a level file. If the level or one of its soldiers cannot be created, logs an error and
    /// leaves the level without soldiers.
    void InitGameLevel(int level, bool isRecovery);
    /// With `isRecovery`, pooled soldiers are reused with their old `SpriteData`.
    void CreateGameLevelArmy(bool isRecovery);
    /// Replaces all soldiers by the soldiers of the current level. Reuses old soldiers of the same kind.
    void ArmyRecovery();

    /// The number of living soldiers at the last call of `CreateGameLevelArmy` or `UpdateSpriteAliveCount`.
    int AliveSpriteCount() const { return aliveSpriteCount_; }
    /// Counts the living soldiers. If all soldiers of the level are dead, ends a running fight as the player's victory.
    void UpdateSpriteAliveCount();

    /// Returns the factor by which hit points, attack and defence are multiplied in the current level.
    float GetCurLevelDifficultFactor();
    /// Returns `baseAttr`, scaled for the current level if `type` is `SPRITE_MAX_HP`, `SPRITE_ATK` or `SPRITE_DEF`.
    /// Returns at least 1.
    int GetArmyLevelAttribute(int type, int baseAttr);

    /// Includes dead soldiers.
    std::vector<Ref<TActor>> actorList;
    int LevelSoliderCount = 0;

private:
    static Ref<TActor> CreateSoldier(SpriteData::ArmyRow army);
    static Ref<TActor> RecoveryArmySoldier(SpriteData::ArmyRow army);
    /// Returns false if the soldier cannot fight, for example because its model is missing.
    bool AddSoldier(int armyId, SoliderAreaEnum areaType, Vector3 position, bool isRecovery);
    void RemoveSoldiers();

    GameLevelUtils::Rows gameLevelList_;
    int aliveSpriteCount_ = 0;
    std::map<int, float> cacheDifficultFactor_;
};
