#pragma once

#include <map>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"

class SceneObject;

/// The tile under one cell of the board, and its markers.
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

/// The board's tiles. They show, and the camera looks down on them, between `OpenSyntheseTouch` and
/// `CloseSynTheseTouch`. A setter does nothing for a cell without a tile.
class TerrainMgr : public THelper::Ins<TerrainMgr> {
public:
    static constexpr Vector3 heightOffset{0, 0.3f, 0};

    /// Needs the board's cells. A second call keeps the tiles that are there.
    void Init();
    void RegisterAll();
    void UnRegisterAll();

    /// By the cell's number in decimal; null if there is no such tile.
    const TerrainItem* GetPhalanx(const std::string& posId) const;

    /// The marker of a free cell.
    void SetAddEnable(int posId, bool show);
    /// The marker of the picked army, together with the select effect on its equals.
    void SetHighlightEnable(int posId, bool show);
    void SetSelectEffEnable(int posId, bool show);
    void SetMoveEffEnable(int posId, bool show);
    /// The merge's effect, which plays once each time it is switched on.
    void SetComOnveEffEnable(int posId, bool show);
    /// Plays the merge's effect from its start, the merge's sound, and the new army's cheer.
    void CelebrateMerge(int posId);
    void SetUnLockVisible(int posId, bool unlocked, bool isNextUnlock, int nextUnlockLv);
    /// Switches the select effect on this cell and its equals, if it has any.
    void SetAllSameLevelMatrixSelectEff(int posId, bool show);
    void SetAllSameLevelMatrixSelectEff_ByArmyID(int armyId, bool show);
    /// Every tile shows its cell as it is now, free, taken or locked, with no highlight and no effect.
    void ShowCellsAtRest();

    /// The battle's view, or else the one from above.
    void SetDefaultCamera(bool isDefault);
    void OnOpenSyntheseTouch();
    void OnCloseSyntheseTouch();

private:
    void LoadAndSetAllPhalanxBG();
    void SetPalanxObj(Ref<SceneObject> tile, Vector3 position, const std::string& posId);
    void ShowMarker(int posId, Ref<SceneObject> TerrainItem::*marker, bool show);

    std::map<std::string, TerrainItem> terrainDic_;
};
