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

/// A cell of the board or a slot of the bag (the player's reserve), with its army and soldiers. An empty cell or slot
/// has the army id 0. The destructor destroys the scene object and the soldiers.
class TBaseArmyFormation : public Object {
public:
    using Units = std::vector<Ref<TActor>>;

    TBaseArmyFormation() = default;
    TBaseArmyFormation(int id, int posId, bool isDeploy) { InitArmyData(id, posId, isDeploy); }
    ~TBaseArmyFormation() override;

    /// Sets the army id and the cell. Does not create soldiers.
    void InitArmyData(int id, int posId, bool isDeploy);
    void CaculateCenterPosition();
    /// Returns the world position of the soldier in row `i` and column `j` of the cell.
    Vector3 GetArmySoliderPos(int i, int j) const { return ArmyFormationUtils::PatternPlace(ArmyCenterPos, i, j); }
    /// Creates the army's scene object if there is none. Enables the object's collider only if the cell has an army.
    void CreateFormationObject();
    bool IsOnBoard() const { return posId >= 0; }

    /// Creates the soldiers. If `isCreate` is false, revives the existing soldiers instead. Returns the number of
    /// soldiers.
    int InitArmySoldier(bool isCreate);
    /// If `isAdd` is false, the soldier is removed from `SpriteManager`, so that enemies do not find it.
    void CreateArmySoldier(Vector3 position, SoliderAreaEnum areaType, int row, int col, Ref<SceneObject> parent,
                           bool isAdd, bool isShowActor);
    void RecoveryArmySoldier(TActor& actor, SoliderAreaEnum areaType, Vector3 position);
    /// Returns the living soldiers and the dead ones, except those in the pool.
    Units GetMatrixActors() const;
    Ref<TActor> FindFirstActiveActorInArmyFormation() const;
    /// Makes each living soldier attack `target`, unless the soldier has a valid target or an attack cool-down.
    void UpdateArmyTarget(TActor& target);
    void ArmyChangeWinState();
    /// Enables or disables the navigation agents of the soldiers.
    void ResetCollision(bool isEnableCollision);
    /// Makes the soldiers stand and face the top of the board, as seen from the camera above it.
    void FaceNorth();

    // Functions for arranging the armies.

    /// Calls `AddNewMatrix`, or `RemoveMatrix` if `id` is 0.
    void UpdateMatrix(int id, int posId);
    /// Sets the army id and the cell. Does not create soldiers.
    void AddNewMatrix(int id, int posId);
    /// Removes the army from the cell. If `isRemoveObj` is false, the soldiers stay in the scene until the next
    /// `UnloadActor`.
    void RemoveMatrix(int id, int posId, bool isRemoveObj);
    /// Destroys the soldiers.
    void UnloadActor(bool updatePlayerArmy);
    void UpdateFormationObjName(std::string name);
    /// Moves the army, with its soldiers, to the cell `posId`.
    void UpdateSoliders(int posId);
    /// Removes the army, destroys its soldiers, and sets the cell to `posId`.
    void ClearSoliders(int posId);
    /// Replaces the army by the army `id`. If `isCreat` is true, also creates the soldiers on the cell `posId` and
    /// turns them to the camera above the board. A cell without a scene object gets no soldiers.
    void CreatNewActor(int id, int posId, bool isCreat);
    /// Creates the army for a card that the player drags out of the bag. `bornPos` is the finger's position on the
    /// screen. The caller must show the soldiers. If `isCreat` is false, only turns the existing soldiers to the
    /// camera.
    void CreatTemporaryActor(int id, Vector2 bornPos, bool isCreat);

    int armyId = 0;
    Game::Data::ArmyRow cfg;
    int level = 0;
    /// The number of soldiers according to the army table. The actual number depends on `FormationPosArray`.
    int soliderCount = 0;
    /// Describes the army by its id, level, number of soldiers and cell. Empty if there is no army.
    std::string tag;
    PlayerArmyFormationEnum formation{};
    std::optional<ArmyConfig::Pattern> FormationPosArray;
    std::optional<FormationSolider> formationSolider;
    /// The soldiers, ordered by row and column in the cell.
    std::vector<FormationSolider> formationSoliderList;

    /// The number of the cell or of the slot. -1 for a spawned army, and for an army that is dragged from the bag.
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
    /// The parent of the soldiers. Null for a slot of the bag.
    Ref<SceneObject> gameObject;
    Ref<BoxCollider> boxCollider;

    // Set by `FormationGameData::SyncFormationLock`.
    bool isUnLock = false;
    bool isNextUnlock = false;
    int nextUnlockLevel = 0;

protected:
    /// Sets the army id and the fields that are read from the army's table row. Does not create soldiers.
    void SetArmy(int id, int cell);
    void MakeObject(std::string name, Vector3 position);
    /// Creates a soldier with its model. The caller must place it.
    std::shared_ptr<TActor> CreateUnplacedSoldier(SoliderAreaEnum areaType, int gridRow, int gridCol);

private:
    struct Place {
        int i;
        int j;
    };

    std::vector<Place> Places() const;
    void SetCell(int cell);
    void UpdateTag(int cell);
    void ClearArmy();
    void PlaceObject(Vector3 point);
    void PoseForBoard(SpriteDirectionEnum direction);

    /// The soldiers that `CreateArmySoldier` has created, including those that were removed from the army.
    std::vector<std::shared_ptr<TActor>> ownedSoldiers_;
};
