#pragma once

#include "battle/armies/TBaseArmyFormation.h"

/// The army of one soldier whom a tap has called into a running fight. He is borrowed from the pool, and is the army's
/// only until he has fallen or is sent back.
class RuntimeSpwanArmyFormation final : public TBaseArmyFormation {
public:
    RuntimeSpwanArmyFormation() = default;
    explicit RuntimeSpwanArmyFormation(int id) { InitArmyData(id); }
    ~RuntimeSpwanArmyFormation() override;

    void InitArmyData(int id);
    /// All spawned armies share one object.
    void CreateFormationObject(Vector3 spawnPos);
    /// Gives the soldier, or nobody without an army.
    Ref<TActor> Spawn(Vector3 spawnPos);
    int InitArmySoldier(bool /*isCreate*/) { return 0; }
};
