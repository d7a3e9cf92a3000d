#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/animation/SpriteAnimEnums.h"
#include "battle/armies/ArmyFormationUtils.h"
#include "engine/object/Ref.h"
#include "game/armies/FormationSolider.h"

class BoxCollider;
class SceneObject;

/// One army of the player with its soldiers: what a cell of the board or a slot of the bag holds. An empty one has the
/// army id 0. Its object and its soldiers end with it.
class TBaseArmyFormation : public Object {
public:
    using Units = std::vector<Ref<TActor>>;

    TBaseArmyFormation() = default;
    TBaseArmyFormation(int id, int posId, bool isDeploy) { InitArmyData(id, posId, isDeploy); }
    ~TBaseArmyFormation() override;

    /// Makes no soldiers.
    void InitArmyData(int id, int posId, bool isDeploy);
    void CaculateCenterPosition();
    /// In the world, for row `i` and column `j` of the pattern.
    Vector3 GetArmySoliderPos(int i, int j) const { return ArmyFormationUtils::PatternPlace(ArmyCenterPos, i, j); }
    /// Makes the army's object, unless it has one.
    void CreateFormationObject();
    bool IsOnBoard() const { return posId >= 0; }

    /// Makes the soldiers, or without `isCreate` stands those that it has on their places again. Gives their number.
    int InitArmySoldier(bool isCreate);
    /// Without `isAdd` nobody can find the soldier, so he is never a target.
    void CreateArmySoldier(Vector3 position, SoliderAreaEnum areaType, int row, int col, Ref<SceneObject> parent,
                           bool isAdd, bool isShowActor);
    void RecoveryArmySoldier(TActor& actor, SoliderAreaEnum areaType, Vector3 position);
    /// Living or not.
    Units GetMatrixActors() const;
    Ref<TActor> FindFirstActiveActorInArmyFormation() const;
    /// Sends the soldiers who are ready and have no target of their own at `target`.
    void UpdateArmyTarget(TActor& target);
    void ArmyChangeWinState();
    /// Off while the army is dragged.
    void ResetCollision(bool isEnableCollision);
    /// The soldiers stand facing up the board, their pictures turned to the camera above it.
    void FaceNorth();

    // What the board does with its cells.
    /// `AddNewMatrix`, or with the id 0 `RemoveMatrix` with the soldiers.
    void UpdateMatrix(int id, int posId);
    /// Makes no soldiers.
    void AddNewMatrix(int id, int posId);
    /// Without `isRemoveObj` the soldiers are forgotten, but stay until the next `UnloadActor`.
    void RemoveMatrix(int id, int posId, bool isRemoveObj);
    /// Ends the soldiers for good.
    void UnloadActor(bool updatePlayerArmy);
    void UpdateFormationObjName(std::string name);
    /// Moves the army, with its soldiers, to the cell `posId`.
    void UpdateSoliders(int posId);
    /// Empties the army and moves it to the cell `posId`.
    void ClearSoliders(int posId);
    /// Takes on another army; with `isCreat` it stands on the cell `posId` with new soldiers, posed for the board's
    /// camera.
    void CreatNewActor(int id, int posId, bool isCreat);
    /// Makes the army the hidden ghost of a dragged card, under a screen point. Without `isCreat` it is only posed
    /// again.
    void CreatTemporaryActor(int id, Vector2 bornPos, bool isCreat);

    int armyId = 0;
    Game::Data::ArmyRow cfg;
    int level = 0;
    /// As `cfg` has it; the pattern may hold fewer.
    int soliderCount = 0;
    /// Tells this army from all others; empty without an army.
    std::string tag;
    PlayerArmyFormationEnum formation{};
    std::optional<ArmyConfig::Pattern> FormationPosArray;
    std::optional<FormationSolider> formationSolider;
    /// One for each soldier, in the pattern's order.
    std::vector<FormationSolider> formationSoliderList;

    /// The cell on the board, or -1.
    int posId = 0;
    /// The first row of the cell's block on the soldier grid.
    int row = 0;
    /// The first column of the cell's block on the soldier grid.
    int col = 0;
    bool isDeploy = false;
    /// The cell's centre, in steps of the grid.
    Vector3 ArmyCenterPos;
    /// The cell's centre, in the world.
    Vector3 centerPosition;
    /// The parent of the soldiers; empty for a slot of the bag.
    Ref<SceneObject> gameObject;
    Ref<BoxCollider> boxCollider;

    // Kept by the board.
    bool isUnLock = false;
    bool isNextUnlock = false;
    int nextUnlockLevel = 0;

protected:
    /// The army and all that follows from its row, without soldiers.
    void SetArmy(int id, int cell);
    void MakeObject(std::string name, Vector3 position);
    /// Started, but not placed.
    std::shared_ptr<TActor> Recruit(SoliderAreaEnum areaType, int gridRow, int gridCol);

private:
    struct Place {
        int i;
        int j;
    };

    std::vector<Place> Places() const;
    void SetCell(int cell);
    void ForgetArmy();
    void StandAbove(Vector3 point);
    void PoseForBoard(SpriteDirectionEnum direction);

    /// All soldiers under its object, the forgotten too.
    std::vector<std::shared_ptr<TActor>> housed_;
};
