#pragma once

#include <array>
#include <memory>
#include <vector>

#include "battle/armies/RuntimeSpwanArmyFormation.h"

struct Practice;

/// The player's side: the armies of the board, and the soldiers that taps have added to the running fight.
class PlayerArmy {
public:
    static constexpr char SPAWN_FLAG_PREFAB[] = "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/SpawnFlag.prefab";
    static constexpr char BORN_ANIMATOR_ASSET_PATH[] =
        "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/Effect/AnimatorController/solider_born_animator.controller";
    static constexpr char BORN_EFF[] = "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/map_soldier_bron.prefab";

    /// Army ids by cell.
    using Board = std::array<int, ArmyConfig::kCellCount>;

    PlayerArmy() = default;
    PlayerArmy(const PlayerArmy&) = delete;
    PlayerArmy& operator=(const PlayerArmy&) = delete;
    ~PlayerArmy();

    /// Builds board, catalogue and soldiers from the save record.
    void InitPlayerArmy();
    /// Builds the board of `practice`, and never looks at the player's.
    void InitPlayerArmy(const Practice& practice);
    /// Marks the armies of board and bag as owned.
    void InitData();
    void InitArmyInfo() { InitArmyFormation(/*isRecovery=*/false); }
    /// Makes the board's soldiers, or stands them on their places again.
    void InitArmyFormation(bool isRecovery);
    /// Takes the board's cells anew.
    void SyncArmyFormation();
    /// After a fight: the board stands as before, and the spawned are gone.
    void ArmyRecovery();

    /// The soldiers of the board by cell, then the spawned; living or not.
    std::vector<Ref<TActor>> GetArmyActors() const;
    /// As of the last `UpdateSpriteAliveCount`.
    int AliveSpriteCount() const { return aliveSpriteCount_; }
    /// Counts the living. With nobody left, a running fight is lost.
    void UpdateSpriteAliveCount();
    /// In the world, for a place of the soldier grid.
    static Vector3 GetPlayerArmySoliderPos(int row, int col);
    /// Writes `ArmyConfig::PLAYER_ARMY_CENTER_POS`, unless the board has no soldier.
    void UpdateCenterPosition();

    /// Marks where the next soldier is spawned.
    void SetSpawnFlag(Vector3 position, bool show);
    void ClearSpawnFlag();
    /// One soldier of the army `id`, who fights at once. Does nothing before the first `SetSpawnFlag`.
    void SpwanRuntimeSolider(int id);
    void ClearRuntimeSolider();

    std::array<std::shared_ptr<TBaseArmyFormation>, ArmyConfig::kCellCount> armyFormation;
    std::vector<std::unique_ptr<RuntimeSpwanArmyFormation>> runtimeSpawnArmyFormation;

private:
    int aliveSpriteCount_ = 0;
    bool hasOwnBoard_ = false;
    Ref<SceneObject> spawnFlag_;
};
