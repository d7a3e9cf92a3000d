/*
 * Holds one army of the player: its cell, its configuration, its pattern of places and its
 * soldiers. `SetCell` and `SetArmy` prepare the data, and `InitArmySoldier` then creates or
 * revives one soldier per filled place. `formationSoliderList` records the soldiers in the order
 * of the places, while `ownedSoldiers_` holds those that `UnloadActor` must dispose of. The
 * remaining methods pass orders to the soldiers that still belong to this army.
 */
#include "battle/armies/TBaseArmyFormation.h"

#include "base/Format.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteFactory.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/LayerUtils.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "foundation/config/rows/CArmyCfg.h"

TBaseArmyFormation::~TBaseArmyFormation() {
    UnloadActor(/*updatePlayerArmy=*/false);
    Qelt::ResourceMgr::Unload(gameObject);
}

void TBaseArmyFormation::InitArmyData(int id, int cell, bool deploy) {
    isDeploy = deploy;
    armyId = id;
    SetCell(cell);
    // With id 0, just the cell is set and the pattern may be unset. `Places` therefore checks the
    // id before it reads the pattern.
    if (id != 0) SetArmy(id, cell);
}

void TBaseArmyFormation::SetCell(int cell) {
    posId = cell;
    row = ArmyFormationUtils::GetRowByPosID(cell);
    col = ArmyFormationUtils::GetColByPosID(cell);
    // The table of centres is read with `at`, which throws for a cell outside the board.
    if (IsOnBoard()) CaculateCenterPosition();
}

void TBaseArmyFormation::SetArmy(int id, int cell) {
    armyId = id;
    formationSolider.emplace(id, cell);
    cfg = formationSolider->cfg;
    level = formationSolider->level;
    // An unknown id leaves `cfg` null and the count at 0. The pattern then falls back to a single
    // place, but `Places` ignores it without a `cfg`.
    soliderCount = cfg ? cfg->ArmyCount() : 0;
    UpdateTag(cell);
    // This drops the records, not the units. The old soldiers stay in `ownedSoldiers_` until
    // `UnloadActor` runs.
    formationSoliderList.clear();
    formation = ArmyFormationUtils::GetArmyFromationFormArmyNum(soliderCount);
    FormationPosArray = ArmyFormationUtils::GetArmyFormationPosArray(formation);
}

void TBaseArmyFormation::UpdateTag(int cell) {
    tag = Format("id_{0}_lv_{1}_count_{2}_posId{3}", armyId, level, soliderCount, cell);
}

void TBaseArmyFormation::ClearArmy() {
    formationSolider.reset();
    cfg = nullptr;
    level = soliderCount = 0;
    tag.clear();
    formationSoliderList.clear();
    formation = PlayerArmyFormationEnum::ONLY_ONE;
    // The pattern is cleared together with `cfg`, because `Places` reads the pattern whenever the
    // id and `cfg` are both set.
    FormationPosArray.reset();
}

void TBaseArmyFormation::CaculateCenterPosition() {
    ArmyCenterPos = ArmyFormationUtils::GetArmyCellCenterPos(posId);
    // `ArmyCenterPos` is in grid steps. `centerPosition` is the place of the middle soldier, at
    // row 1 and column 1 of the pattern.
    centerPosition = GetArmySoliderPos(1, 1);
}

void TBaseArmyFormation::CreateFormationObject() {
    if (!gameObject) MakeObject(std::to_string(posId), centerPosition);
    // This runs on each call, because the object is kept while the cell's army may change. An
    // empty cell has no active collider.
    boxCollider->SetEnabled(armyId != 0);
}

void TBaseArmyFormation::MakeObject(std::string name, Vector3 position) {
    gameObject = SceneObject::Create(std::move(name), Game::Config::GameInstance::SelfSpriteRootTran());
    gameObject->SetLayer(LayerUtils::LAYER_FORMATION);
    gameObject->SetLocalPosition(position);
    boxCollider = gameObject->AddComponent<BoxCollider>();
    boxCollider->center = {0.003056f, 0.71671f, -0.006312f};
    boxCollider->size = {1.13286f, 0.7f, 1.12651f};
    // The collider starts disabled. A cell enables it when it holds an army, whereas the shared
    // parent of spawned soldiers leaves it off.
    boxCollider->SetEnabled(false);
}

std::vector<TBaseArmyFormation::Place> TBaseArmyFormation::Places() const {
    std::vector<Place> places;
    // An empty cell is normal and is not reported. An id without a row is reported, and both yield
    // no places.
    if (armyId != 0 && !cfg) ContentFaults::Report(Format("ArmyCfg lacks the row of the player's army {0}", armyId));
    if (armyId == 0 || !cfg) return places;
    for (int i = 0; i < ArmyConfig::FORMATION_ARRAY_ROW_COUNT; ++i) {
        for (int j = 0; j < ArmyConfig::FORMATION_ARRAY_COL_COUNT; ++j) {
            // The order by row and then column is a rule: revival matches places to records by
            // index. The pattern for five gives (0, 0), (0, 2), (1, 1), (2, 0) and (2, 2).
            if ((*FormationPosArray)[i][j] > 0) places.push_back({i, j});
        }
    }
    return places;
}

int TBaseArmyFormation::InitArmySoldier(bool isCreate) {
    CreateFormationObject();
    // The old soldiers must go first. Otherwise a second call would leave two soldiers on each
    // place.
    if (isCreate) UnloadActor(/*updatePlayerArmy=*/false);
    const std::vector<Place> places = Places();
    for (size_t index = 0; index < places.size(); ++index) {
        const auto [i, j] = places[index];
        // `row` and `col` are the cell's first grid indexes. In cell 16, both are 6, so the place
        // (1, 2) has the area of row 7 and column 8.
        const SoliderAreaEnum area = ArmyFormationUtils::GetSoliderAreaInfo(row + i, col + j);
        if (isCreate) {
            CreateArmySoldier(GetArmySoliderPos(i, j), area, row + i, col + j, gameObject, /*isAdd=*/true,
                              /*isShowActor=*/true);
        } else if (index < formationSoliderList.size()) {
            // The soldier is reused and goes back to the place with the same index. The check
            // above covers an army whose records were cleared since its soldiers were created.
            RecoveryArmySoldier(*formationSoliderList[index].actor, area, GetArmySoliderPos(i, j));
        }
    }
    return std::ssize(places);
}

std::shared_ptr<TActor> TBaseArmyFormation::CreateUnplacedSoldier(SoliderAreaEnum areaType, int gridRow, int gridCol) {
    const std::shared_ptr<SpriteData> data = SpriteData::FromRow(cfg, SpriteCampEnum::CAMP_SELF);
    // `GetMatrixActors` compares this reference to decide whether the soldier still belongs to
    // this army.
    data->Army = this;
    data->AreaType = areaType;
    data->Row = gridRow;
    data->Col = gridCol;
    return formationSoliderList.emplace_back(armyId, posId).actor = SpriteFactory::CreateSprite(data);
}

void TBaseArmyFormation::CreateArmySoldier(Vector3 position, SoliderAreaEnum areaType, int gridRow, int gridCol,
                                           Ref<SceneObject> parent, bool isAdd, bool isShowActor) {
    // Storing the soldier in `ownedSoldiers_` makes `UnloadActor` dispose of it.
    // `CreateUnplacedSoldier` alone just records it.
    TActor& soldier = *ownedSoldiers_.emplace_back(CreateUnplacedSoldier(areaType, gridRow, gridCol));
    if (parent) soldier.gameObject()->SetParent(parent, Keep::World);
    soldier.Reset(position, areaType);
    // A soldier whose initialisation is not done stays hidden, even if `isShowActor` is true.
    soldier.VisibleComp().SetVisible(isShowActor && soldier.IsInitDone);
    if (isAdd)
        SpriteManager::I().AddToSelfSpriteDic(soldier);
    else
        SpriteManager::I().Remove(soldier);
}

void TBaseArmyFormation::RecoveryArmySoldier(TActor& actor, SoliderAreaEnum areaType, Vector3 position) {
    const SpriteData& data = *actor.Data;
    SpriteManager::I().ControllerOf(data.SpriteCamp).UpdateActiveSprite(actor, data.SpriteType, data.Id);
    actor.Reset(position, areaType);
}

void TBaseArmyFormation::UnloadActor(bool updatePlayerArmy) {
    formationSoliderList.clear();
    // The list is emptied before the loop, so nothing called from it can find a soldier that is
    // being disposed of. Each soldier leaves the manager before its disposal.
    for (const auto& soldier : std::exchange(ownedSoldiers_, {})) {
        SpriteManager::I().Remove(*soldier);
        soldier->Dispose();
    }
    // The recount can end the fight when nobody is left. Setup and destruction therefore pass
    // `false`.
    if (const auto& army = GameLevelMgr::I().playerArmy; army && updatePlayerArmy) army->UpdateSpriteAliveCount();
}

TBaseArmyFormation::Units TBaseArmyFormation::GetMatrixActors() const {
    Units soldiers;
    if (armyId == 0) return soldiers;
    soldiers.reserve(formationSoliderList.size());
    for (const FormationSolider& record : formationSoliderList) {
        // A dead soldier of a spawned army may be in the pool or belong to another army.
        if (record.actor && record.actor->Data->Army.Get() == this) soldiers.emplace_back(*record.actor);
    }
    return soldiers;
}

Ref<TActor> TBaseArmyFormation::FindFirstActiveActorInArmyFormation() const {
    for (const Ref<TActor>& soldier : GetMatrixActors()) {
        // The first match follows the order of the places, so front rows come first. The result is
        // null if all are dead or the army is empty.
        if (!soldier->Data->IsDie) return soldier;
    }
    return nullptr;
}

void TBaseArmyFormation::UpdateArmyTarget(TActor& target) {
    for (const Ref<TActor>& soldier : GetMatrixActors()) {
        // The target is checked again for each soldier, because the attack of an earlier one may
        // have made it invalid.
        if (!target.FightComp().IsCanBeAttack()) return;
        SpriteFightComp& fight = soldier->FightComp();
        // Soldiers that are cooling down or already have a valid target are left alone, so the
        // order does not interrupt them.
        if (soldier->IsStanding() && !fight.IsInAttackCD() && !fight.IsTargetValid()) fight.Attack(target);
    }
}

void TBaseArmyFormation::ArmyChangeWinState() {
    for (const Ref<TActor>& soldier : GetMatrixActors()) {
        if (soldier->IsStanding()) soldier->StateComp().Win();
    }
}

void TBaseArmyFormation::ResetCollision(bool isEnableCollision) {
    // Unlike the orders above, this also applies to dead soldiers that still belong to the army.
    for (const Ref<TActor>& soldier : GetMatrixActors()) soldier->MoveComp().Enable(isEnableCollision);
}
