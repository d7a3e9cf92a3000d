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

/// A cell of the board or a slot of the bag, with its army and soldiers. An empty cell or slot has the army id 0. The
/// destructor destroys the scene object and the soldiers.
class TBaseArmyFormation : public Object {
public:
    using Units = std::vector<Ref<TActor>>;

    TBaseArmyFormation() = default;
    TBaseArmyFormation(int id, int posId, bool isDeploy) { InitArmyData(id, posId, isDeploy); }
    ~TBaseArmyFormation() override;

    /// Does not create soldiers.
    void InitArmyData(int id, int posId, bool isDeploy);
    void CaculateCenterPosition();
    /// Returns the world position for row `i` and column `j` of the pattern.
    Vector3 GetArmySoliderPos(int i, int j) const { return ArmyFormationUtils::PatternPlace(ArmyCenterPos, i, j); }
    /// Creates the army's scene object if there is none.
    void CreateFormationObject();
    bool IsOnBoard() const { return posId >= 0; }

    /// Creates the soldiers. Without `isCreate`, restores the existing ones instead. Returns their number.
    int InitArmySoldier(bool isCreate);
    /// Without `isAdd` the soldier is not registered, and so never becomes a target.
    void CreateArmySoldier(Vector3 position, SoliderAreaEnum areaType, int row, int col, Ref<SceneObject> parent,
                           bool isAdd, bool isShowActor);
    void RecoveryArmySoldier(TActor& actor, SoliderAreaEnum areaType, Vector3 position);
    /// Includes dead soldiers.
    Units GetMatrixActors() const;
    Ref<TActor> FindFirstActiveActorInArmyFormation() const;
    /// Orders the soldiers that can attack now and have no valid target to attack `target`.
    void UpdateArmyTarget(TActor& target);
    void ArmyChangeWinState();
    /// Enables or disables the soldiers' agents. They are disabled while the army is dragged.
    void ResetCollision(bool isEnableCollision);
    /// Lets the soldiers stand and face the top of the board, as seen from the camera above it.
    void FaceNorth();

    // Called by the board.
    /// Calls `AddNewMatrix`, or for the id 0 `RemoveMatrix` with `isRemoveObj`.
    void UpdateMatrix(int id, int posId);
    /// Does not create soldiers.
    void AddNewMatrix(int id, int posId);
    /// Without `isRemoveObj`, the soldiers are removed from the army, but exist until the next `UnloadActor`.
    void RemoveMatrix(int id, int posId, bool isRemoveObj);
    /// Destroys the soldiers.
    void UnloadActor(bool updatePlayerArmy);
    void UpdateFormationObjName(std::string name);
    /// Moves the army, with its soldiers, to the cell `posId`.
    void UpdateSoliders(int posId);
    /// Empties the army and moves it to the cell `posId`.
    void ClearSoliders(int posId);
    /// Replaces the army. With `isCreat`, also creates its soldiers on the cell `posId`, drawn for the board's camera.
    void CreatNewActor(int id, int posId, bool isCreat);
    /// Turns this into the hidden preview of a dragged card, at a screen point. Without `isCreat`, only updates the
    /// pose.
    void CreatTemporaryActor(int id, Vector2 bornPos, bool isCreat);

    int armyId = 0;
    Game::Data::ArmyRow cfg;
    int level = 0;
    /// The number in `cfg`. The pattern may have fewer places.
    int soliderCount = 0;
    /// Unique for each army; empty without an army.
    std::string tag;
    PlayerArmyFormationEnum formation{};
    std::optional<ArmyConfig::Pattern> FormationPosArray;
    std::optional<FormationSolider> formationSolider;
    /// The soldiers in the order of the pattern.
    std::vector<FormationSolider> formationSoliderList;

    /// The cell of the board, or -1.
    int posId = 0;
    /// The first row of the cell in the soldier grid.
    int row = 0;
    /// The first column of the cell in the soldier grid.
    int col = 0;
    bool isDeploy = false;
    /// The cell's centre in grid steps.
    Vector3 ArmyCenterPos;
    /// The cell's centre in world space.
    Vector3 centerPosition;
    /// The parent of the soldiers; empty for a slot of the bag.
    Ref<SceneObject> gameObject;
    Ref<BoxCollider> boxCollider;

    // Set by the board.
    bool isUnLock = false;
    bool isNextUnlock = false;
    int nextUnlockLevel = 0;

protected:
    /// Sets the army id and the fields that depend on its row. Does not create soldiers.
    void SetArmy(int id, int cell);
    void MakeObject(std::string name, Vector3 position);
    /// Returns a started soldier, without a position yet.
    std::shared_ptr<TActor> Recruit(SoliderAreaEnum areaType, int gridRow, int gridCol);

private:
    struct Place {
        int i;
        int j;
    };

    std::vector<Place> Places() const;
    void SetCell(int cell);
    void ClearArmy();
    void PlaceObject(Vector3 point);
    void PoseForBoard(SpriteDirectionEnum direction);

    /// All soldiers below `gameObject`, including those that were removed from the army.
    std::vector<std::shared_ptr<TActor>> ownedSoldiers_;
};
