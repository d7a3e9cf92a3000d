// The functions of `TBaseArmyFormation` that are used while the player arranges the armies.

#include "battle/armies/TBaseArmyFormation.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "game/armies/FormationGameData.h"

void TBaseArmyFormation::UpdateMatrix(int id, int cell) {
    if (id != 0)
        AddNewMatrix(id, cell);
    else
        RemoveMatrix(0, cell, /*isRemoveObj=*/true);
}

void TBaseArmyFormation::AddNewMatrix(int id, int cell) {
    InitArmyData(id, cell, /*isDeploy=*/true);
    UpdateFormationObjName(std::to_string(cell));
    // `UpdateSoliders` disables the collider of an empty cell, so it must be enabled again once
    // the cell has an army.
    if (boxCollider) boxCollider->SetEnabled(true);
}

void TBaseArmyFormation::RemoveMatrix(int id, int /*cell*/, bool isRemoveObj) {
    // The id is stored before the soldiers are unloaded, so `UnloadActor` already runs with the
    // new id, which is 0 when `UpdateMatrix` makes the call.
    armyId = id;
    if (isRemoveObj) UnloadActor(/*updatePlayerArmy=*/true);
    ClearArmy();
}

void TBaseArmyFormation::UpdateFormationObjName(std::string name) {
    if (gameObject) gameObject->SetName(std::move(name));
}

void TBaseArmyFormation::UpdateSoliders(int cell) {
    SetCell(cell);
    if (armyId != 0) UpdateTag(cell);
    // The soldiers are children of the scene object, so placing that object moves them all. A slot
    // of the bag has no such object and is finished once its cell and tag are set.
    if (!gameObject) return;
    boxCollider->SetEnabled(armyId != 0);
    PlaceObject(centerPosition);
    if (!IsOnBoard()) return;

    // Update each soldier's row, column and area. The area influences the soldier's first moves in the next fight.
    const std::vector<Place> places = Places();
    // Pairs the places with the soldiers by index, so both lists must have the same order. The
    // shorter list ends the loop, because their lengths may differ. With `row` 3 and `col` 6, the
    // place {1, 2} gives row 4 and column 8.
    for (size_t index = 0; index < std::min(places.size(), formationSoliderList.size()); ++index) {
        const auto [i, j] = places[index];
        TActor& soldier = *formationSoliderList[index].actor;
        soldier.Data->Row = row + i;
        soldier.Data->Col = col + j;
        soldier.SetArea(ArmyFormationUtils::GetSoliderAreaInfo(row + i, col + j));
    }
}

// Takes only x and z from `point`. The height and the name depend on `posId`, so callers must set
// `posId` first.
void TBaseArmyFormation::PlaceObject(Vector3 point) {
    gameObject->SetName(std::to_string(posId));
    gameObject->SetLocalPosition({point.x, Game::Data::FormationGameData::GetFormationPos(posId), point.z});
}

void TBaseArmyFormation::ClearSoliders(int cell) {
    // The id must be 0 before `UpdateSoliders` runs, which then builds no new tag and disables the
    // collider.
    armyId = 0;
    ClearArmy();
    UpdateSoliders(cell);
    UnloadActor(/*updatePlayerArmy=*/false);
}

void TBaseArmyFormation::CreatNewActor(int id, int cell, bool isCreat) {
    SetArmy(id, cell);
    if (!isCreat) return;
    UpdateSoliders(cell);
    // Without a battlefield, the cell has no scene object and needs no soldiers.
    if (!gameObject) return;

    InitArmySoldier(/*isCreate=*/true);
    PoseForBoard(SpriteDirectionEnum::NE);
    gameObject->SetActive(true);
    if (const auto& army = GameLevelMgr::I().playerArmy) army->UpdateSpriteAliveCount();
}

void TBaseArmyFormation::CreatTemporaryActor(int id, Vector2 bornPos, bool isCreat) {
    // A screen position has no depth. The distance from the camera to this point supplies the
    // depth for the finger's position below.
    ArmyCenterPos = {0, 2, 0};
    if (isCreat) {
        const Camera& camera = *Game::Config::GameInstance::MainCamera();
        const Vector3 finger = camera.ScreenToWorld(Vector3::FromXY(bornPos, camera.DistanceTo(ArmyCenterPos)));
        CreateFormationObject();
        // Removes the soldiers of an earlier drag, which would otherwise stay under the same scene
        // object as the new ones.
        UnloadActor(/*updatePlayerArmy=*/false);
        boxCollider->SetEnabled(false);
        posId = -1;
        SetArmy(id, posId);
        centerPosition = finger;
        PlaceObject(finger);
        for (const auto [i, j] : Places()) {
            // The place {1, 1} lies exactly at the finger. Rows run towards lower x and columns
            // towards higher z: {0, 2} gives the offset {1, 0, 1} before scaling.
            const Vector3 position = finger + Vector3{1.0f - i, 0, j - 1.0f} * ArmyConfig::ARMY_SOLDIER_POS_SCALE;
            CreateArmySoldier(position, ArmyFormationUtils::GetSoliderAreaInfo(row + i, col + j), row + i, col + j,
                              gameObject, /*isAdd=*/false, /*isShowActor=*/false);
        }
    }
    FaceNorth();
}

void TBaseArmyFormation::FaceNorth() { PoseForBoard(SpriteDirectionEnum::N); }

void TBaseArmyFormation::PoseForBoard(SpriteDirectionEnum direction) {
    for (const Ref<TActor>& soldier : GetMatrixActors()) {
        soldier->MoveComp().Enable(false);
        soldier->AnimComp().SetSeenFromAbove(true);
        soldier->AnimComp().SetAnimDirection(direction);
        soldier->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_STAND);
        // Must come last, so that the view, direction and state set above are all shown at once.
        soldier->UpdateAnimImmediately();
    }
}
