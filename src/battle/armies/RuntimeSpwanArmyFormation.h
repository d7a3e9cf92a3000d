#pragma once

#include "battle/armies/TBaseArmyFormation.h"

/// The army of one soldier that a tap has spawned during a fight. The soldier comes from the pool, and returns to it
/// when it dies or after the fight.
class RuntimeSpwanArmyFormation final : public TBaseArmyFormation {
public:
    RuntimeSpwanArmyFormation() = default;
    explicit RuntimeSpwanArmyFormation(int id) { InitArmyData(id); }
    ~RuntimeSpwanArmyFormation() override;

    void InitArmyData(int id);
    /// All spawned armies share one object.
    void CreateFormationObject(Vector3 spawnPos);
    /// Returns the soldier, or null if there is no army.
    Ref<TActor> Spawn(Vector3 spawnPos);
    int InitArmySoldier(bool /*isCreate*/) { return 0; }
};
