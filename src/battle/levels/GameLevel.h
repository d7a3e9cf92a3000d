#pragma once

#include <map>

#include "battle/levels/GameLevelUtils.h"
#include "battle/units/SpriteData.h"
#include "engine/maths/Vector3.h"

/// The enemy's side: the soldiers of a level file, as strong as the current level asks.
class GameLevel {
public:
    /// Beyond the table's 500 levels, gems come with each level that ends in 5.
    static int GetLevelRewardGem(int level);
    /// Beyond the table's 500 levels, an army comes with each level that ends in 0.
    static int GetLevelRewardArmy(int level);
    /// In the world, for a row and column of the enemy's grid.
    static Vector3 GetSoldierPos(int i, int j, bool isEventNumberRow);

    /// `level` is the number of a file. A level that cannot be built is reported and has no soldiers at all.
    void InitGameLevel(int level, bool isRecovery);
    /// With `isRecovery`, pooled soldiers serve again.
    void CreateGameLevelArmy(bool isRecovery);
    /// After a fight: the current level's soldiers stand, and all others are hidden.
    void ArmyRecovery();

    /// As of the last `UpdateSpriteAliveCount`.
    int AliveSpriteCount() const { return aliveSpriteCount_; }
    /// Counts the living. With nobody left, a running fight is won.
    void UpdateSpriteAliveCount();

    /// The factor on hit points, attack and defence.
    float GetCurLevelDifficultFactor();
    /// Scales hit points, attack or defence for the current level; never below 1.
    int GetArmyLevelAttribute(int type, int baseAttr);

    /// Living or not.
    std::vector<Ref<TActor>> actorList;
    int LevelSoliderCount = 0;

private:
    static Ref<TActor> CreateSoldier(SpriteData::ArmyRow army);
    static Ref<TActor> RecoveryArmySoldier(SpriteData::ArmyRow army);
    /// False if the soldier could not be built.
    bool Enlist(int armyId, SoliderAreaEnum areaType, Vector3 position, bool isRecovery);
    void Disband();

    GameLevelUtils::Rows gameLevelList_;
    int aliveSpriteCount_ = 0;
    /// By level.
    std::map<int, float> cacheDifficultFactor_;
};
