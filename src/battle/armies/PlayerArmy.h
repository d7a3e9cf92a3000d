#pragma once

#include <array>
#include <memory>
#include <vector>

#include "battle/armies/RuntimeSpwanArmyFormation.h"

struct Practice;

/// The player's side: the armies of the board, and the soldiers spawned by taps during the fight.
class PlayerArmy {
public:
    static constexpr char SPAWN_FLAG_PREFAB[] = "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/SpawnFlag.prefab";
    static constexpr char BORN_ANIMATOR_ASSET_PATH[] =
        "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/Effect/AnimatorController/solider_born_animator.controller";
    static constexpr char BORN_EFF[] = "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/map_soldier_bron.prefab";

    /// The id of the army on each cell; 0 for an empty cell.
    using Board = std::array<int, ArmyConfig::kCellCount>;

    PlayerArmy() = default;
    PlayerArmy(const PlayerArmy&) = delete;
    PlayerArmy& operator=(const PlayerArmy&) = delete;
    ~PlayerArmy();

    /// Creates the board and its soldiers from the player's save data, and marks the player's armies as owned.
    void InitPlayerArmy();
    /// Creates the board of `practice` and its soldiers. Does not read the player's save data.
    void InitPlayerArmy(const Practice& practice);
    /// Marks all armies on the board and in the bag as owned.
    void InitData();
    void InitArmyInfo() { InitArmyFormation(/*isRecovery=*/false); }
    /// Creates the soldiers of the board. With `isRecovery`, revives the existing soldiers instead.
    void InitArmyFormation(bool isRecovery);
    /// Replaces `armyFormation` by the cells of `FormationGameData`, so that both contain the same objects. Does
    /// nothing in a practice.
    void SyncArmyFormation();
    /// Revives the soldiers of the board after a fight, and removes the soldiers that were spawned during it.
    void ArmyRecovery();

    /// Returns the soldiers of the board by cell, then the spawned ones. Includes dead soldiers, except those in the
    /// pool.
    std::vector<Ref<TActor>> GetArmyActors() const;
    /// The number of living soldiers at the last call of `InitArmyFormation` or `UpdateSpriteAliveCount`.
    int AliveSpriteCount() const { return aliveSpriteCount_; }
    /// Counts the living soldiers. If there are none, ends a running fight, which the player has lost.
    void UpdateSpriteAliveCount();
    /// Returns the world position of a soldier in the grid of 21 by 21.
    static Vector3 GetPlayerArmySoliderPos(int row, int col);
    /// Updates `ArmyConfig::PLAYER_ARMY_CENTER_POS`. Does nothing if the board has no soldiers.
    void UpdateCenterPosition();

    /// Sets the position at which soldiers are spawned.
    void SetSpawnFlag(Vector3 position, bool show);
    void ClearSpawnFlag();
    /// Spawns one soldier of the army `id`, which attacks at once. Does nothing before the first `SetSpawnFlag`.
    void SpwanRuntimeSolider(int id);
    void ClearRuntimeSolider();

    std::array<std::shared_ptr<TBaseArmyFormation>, ArmyConfig::kCellCount> armyFormation;
    std::vector<std::unique_ptr<RuntimeSpwanArmyFormation>> runtimeSpawnArmyFormation;

private:
    int aliveSpriteCount_ = 0;
    bool hasOwnBoard_ = false;
    Ref<SceneObject> spawnFlag_;
};
