#pragma once

#include <map>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"

class SceneObject;

/// The tile of one board cell, with its markers.
struct TerrainItem {
    Ref<SceneObject> root;
    Ref<SceneObject> add;
    Ref<SceneObject> highlight;
    Ref<SceneObject> selectEff;
    Ref<SceneObject> moveEff;
    Ref<SceneObject> comOnceEff;
    Ref<SceneObject> unLockObj;
    Ref<SceneObject> nextUnlockObj;
    Ref<SceneObject> lockObj;
};

/// The tiles of the board. Between the events `OpenSyntheseTouch` and `CloseSynTheseTouch` they are visible, and the
/// main camera shows the board from above. The setters do nothing if the cell has no tile.
class TerrainMgr : public THelper::Ins<TerrainMgr> {
public:
    static constexpr Vector3 heightOffset{0, 0.3f, 0};

    /// Creates a tile for each cell of the board. Later calls reuse the tiles. Call `FormationGameData::InitFormation`
    /// first.
    void Init();
    void RegisterAll();
    void UnRegisterAll();

    /// `posId` is the cell's number as text. Returns null if the cell has no tile.
    const TerrainItem* GetPhalanx(const std::string& posId) const;

    /// Shows or hides the marker of a free cell.
    void SetAddEnable(int posId, bool show);
    /// Shows or hides the highlight of this cell, and calls `SetAllSameLevelMatrixSelectEff`.
    void SetHighlightEnable(int posId, bool show);
    void SetSelectEffEnable(int posId, bool show);
    void SetMoveEffEnable(int posId, bool show);
    /// Shows or hides the merge effect. The effect plays once each time it is shown.
    void SetComOnveEffEnable(int posId, bool show);
    /// Plays the merge effect, the merge sound and the new army's cheer.
    void CelebrateMerge(int posId);
    void SetUnLockVisible(int posId, bool unlocked, bool isNextUnlock, int nextUnlockLv);
    /// Shows or hides the select effect of this cell and of all cells with an equal army. Does nothing if no other cell
    /// has an equal army.
    void SetAllSameLevelMatrixSelectEff(int posId, bool show);
    void SetAllSameLevelMatrixSelectEff_ByArmyID(int armyId, bool show);
    /// Updates the markers for free and locked cells on all tiles, and hides highlights and effects.
    void ShowCellsAtRest();

    /// Moves the main camera to the battle view or, with false, to the view from above.
    void SetDefaultCamera(bool isDefault);
    void OnOpenSyntheseTouch();
    void OnCloseSyntheseTouch();

private:
    void LoadAndSetAllPhalanxBG();
    void SetPalanxObj(Ref<SceneObject> tile, Vector3 position, const std::string& posId);
    void ShowMarker(int posId, Ref<SceneObject> TerrainItem::*marker, bool show);

    std::map<std::string, TerrainItem> terrainDic_;
};
