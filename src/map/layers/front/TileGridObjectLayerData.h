#pragma once

#include "map/kernel/FrameAction.h"
#include "map/layers/front/TileObjectData.h"
#include "map/layers/front/TileQuadTree.h"
#include "map/layers/objects/SparseGridObjectLayerData.h"
#include "map/models/KeepScaleUpdater.h"

namespace Qelt::Map {

/// A grid of big tiles, placed by their centres, that share a few templates. The tiles are its objects, but what is
/// seen are their children, which get records only while their tile is in view.
///
/// A move of the camera changes nothing at once. It queues one action, whose steps hide and show tiles, and whose
/// steps in turn remove and add one child each. A tile in view also has a sweep that runs for ever, and switches each
/// child by the exact viewport and by the units that stand on it.
class TileGridObjectLayerData final : public MapObjectLayerData, public IGridObjectLayerData {
public:
    TileGridObjectLayerData(LayerSetup setup, std::vector<Ref<KeepScaleConfig>> scaleConfigs);

    /// Whether all children switch in the frame of a change of LOD, and not only those that ask for it.
    bool disableLODFlicker = false;
    bool hasScaleObject = false;
    /// How much the decorations that keep their size on the screen have grown; 1 at first.
    float objectScale() const {
        return scaleUpdater_.currentScaleFactor() == 0 ? 1 : scaleUpdater_.currentScaleFactor();
    }

    /// Rounds towards 0, so the first column and row reach one tile outside.
    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const override;
    using MapObjectLayerData::GetObjectData;
    MapObjectData* GetObjectData(int x, int y) const override;
    /// The big tile of each cell, row by row.
    std::vector<MapObjectData*> gridObjects() const;
    /// Appends the big tiles of the map's viewport, row by row.
    void GetTilesInViewport(std::vector<MapObjectData*>& tiles) const;
    /// Without the view's last column and row.
    bool IsInViewRange(const MapObjectData& record, const Rect& viewport) const;
    bool IsInViewRange(const MapObjectData& record) const;
    /// On or beyond the edge of the map's viewport.
    bool IsBoundsTile(int x, int y) const;
    /// The quadrant of a point in a tile.
    int GetSubRegionIndex(float x, float z) const { return (x >= tileWidth() / 2) + 2 * (z >= tileHeight() / 2); }
    int GetCurrentLOD() const { return std::max(currentLOD(), 0); }
    static bool IsTileObjectLODConnected(const ModelTemplate& tileTemplate, int childIndex, int lod, int nextLOD) {
        return tileTemplate.GetConnectedPrefabIndexInNextLOD(childIndex, lod, nextLOD) >= 0;
    }

    /// Queues the change in place of the one before it, unless that has begun. Always false: the LOD changes when the
    /// queued action runs.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    // Both do nothing: only its actions switch tiles.
    void RefreshObjectsInViewport() override {}
    void SetObjectsActiveStateInRange(const Rect2D& /*cells*/, bool /*active*/) {}
    void UpdateObjectScaleAtHeight();

    /// Queues the hiding of the decorations under a unit, on the tile of its centre.
    void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    /// The next sweeps bring back the decorations under the unit.
    void OnHideNPC(int64_t npcID);
    bool IsIDTaken(int tileObjectID) const { return invaderCounts_.contains(tileObjectID); }

    /// A child keeps its id for the life of the layer. 0 if there is no such child.
    int GetObjectID(TileChild child);
    /// Null while the child has no record.
    TileObjectData* GetTileObject(int id) const;
    bool HasTileObject(int id) const { return tileObjects_.contains(id); }

    // The steps of its actions.
    /// True if the LOD has changed. The tiles follow in `UpdateViewportFromAction`.
    bool SetZoomFromAction(float zoom) { return FollowZoom(zoom); }
    void UpdateViewportFromAction(FrameAction& parent, bool lodChanged, const Rect& viewport);
    /// With `instant` only the children that cannot wait are seen to.
    void SetTileActiveFromAction(FrameAction& parent, int tileIndex, bool active, int lod, bool instant);
    /// Switches the child at its own LOD.
    void SetObjectActiveOnly(TileObjectData& record, bool active);
    void AddTileObject(TileChild child);
    void RemoveTileObject(int id);
    void UpdateTileObject(int id);
    void HideDecorationObject(int64_t npcID, Vector3 center, float radius);

    void OnDestroy() override;

private:
    struct Cell {
        /// Null if the cell is empty.
        MapObjectData* bigTile = nullptr;
        /// Null if the cell is empty or its template unknown.
        std::shared_ptr<const ModelTemplate> tileTemplate;
        /// The ids of its children count down from this one, LOD by LOD; 0 until one is asked for.
        int firstChildID = 0;
        /// The ids of the children that have records, in the order in which they got them.
        std::vector<int> children;
    };

    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override;
    void EmptyCell(Cell& cell);
    Vector3 OriginOf(const Cell& cell) const {
        return cell.bigTile->GetPosition() - Vector3{tileWidth(), 0, tileHeight()} / 2;
    }

    void SetObjectActiveTop(FrameAction& parent, int x, int y, bool active, int lod, bool changeLODInCurrentFrame);
    void AddChildren(FrameAction& parent, int tileIndex, int lod, bool onlyUrgent);
    void RemoveChildren(FrameAction& parent, int tileIndex, int lod, bool onlyUrgent);

    void KeepSize(TileObjectData& record);

    std::vector<Cell> cells_;
    std::unordered_map<int, TileQuadTree> treesByTemplate_;
    std::unordered_map<int, std::shared_ptr<TileObjectData>> tileObjects_;
    KeepScaleUpdater scaleUpdater_;

    // As the latest action that has begun left them.
    GridWindow window_;
    std::optional<Rect> lastViewport_;

    /// The children that each unit stands on.
    std::unordered_map<int64_t, std::vector<int>> npcTakenIDs_;
    /// How many units stand on each child.
    std::unordered_map<int, int> invaderCounts_;
    std::vector<TileObjectInfo> intersected_;

    int viewportQueue_;
    int sweepQueue_;
    int overlapQueue_;
    int actionTimeStamp_ = 0;
};

}  // namespace Qelt::Map
