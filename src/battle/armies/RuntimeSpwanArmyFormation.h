#pragma once

#include "battle/armies/TBaseArmyFormation.h"

/// An army of one soldier, which the player has spawned by a tap during a fight. The soldier is returned to the pool of
/// units after its death or after the fight.
class RuntimeSpwanArmyFormation final : public TBaseArmyFormation {
public:
    RuntimeSpwanArmyFormation() = default;
    explicit RuntimeSpwanArmyFormation(int id) { InitArmyData(id); }
    ~RuntimeSpwanArmyFormation() override;

    void InitArmyData(int id);
    /// Finds or creates the scene object that is the parent of all spawned soldiers.
    void CreateFormationObject(Vector3 spawnPos);
    /// Returns the soldier, or null if the army id is 0 or unknown.
    Ref<TActor> Spawn(Vector3 spawnPos);
    int InitArmySoldier(bool /*isCreate*/) { return 0; }
};
