/*
 * Creates a single soldier outside the board's cells. The constructor loads the army's data, and
 * `Spawn` then puts the soldier under a scene object that all such armies share. `Spawn` does not
 * add the soldier to `ownedSoldiers_`, so destroying the army does not dispose of the unit.
 */
#include "battle/armies/RuntimeSpwanArmyFormation.h"

#include "base/Format.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/scene/SceneObject.h"

RuntimeSpwanArmyFormation::~RuntimeSpwanArmyFormation() {
    // The object is shared by all spawned armies: do not destroy it.
    gameObject = nullptr;
}

void RuntimeSpwanArmyFormation::InitArmyData(int id) {
    // -1 means no cell. `SetCell` is not used here, because it would turn -1 into row 0 and column
    // 0.
    posId = row = col = -1;
    isDeploy = true;
    SetArmy(id, posId);
    // This must follow `SetArmy`, which sets `level` and `soliderCount` and writes a tag of its
    // own.
    tag = Format("id_{0}_lv_{1}_count_{2}_runtime", id, level, soliderCount);
}

void RuntimeSpwanArmyFormation::CreateFormationObject(Vector3 spawnPos) {
    constexpr char kName[] = "runtime_spawn";
    gameObject = Game::Config::GameInstance::SelfSpriteRootTran()->Find(kName);
    // `spawnPos` matters just for the first soldier. Later ones find the object by its name and do
    // not move it.
    if (!gameObject) MakeObject(kName, spawnPos);
}

Ref<TActor> RuntimeSpwanArmyFormation::Spawn(Vector3 spawnPos) {
    CreateFormationObject(spawnPos);
    if (armyId == 0 || !cfg) return nullptr;

    const std::shared_ptr<TActor> soldier = CreateUnplacedSoldier(SoliderAreaEnum::SOLIDER_AREA_NONE, row, col);
    soldier->gameObject()->SetParent(gameObject, Keep::World);
    soldier->Reset(spawnPos, SoliderAreaEnum::SOLIDER_AREA_NONE);
    SpriteManager::I().AddToSelfSpriteDic(*soldier);
    formationSolider->actor = soldier;
    return *soldier;
}
