#pragma once

#include "map/kernel/FrameAction.h"
#include "map/layers/front/TileObjectData.h"
#include "map/layers/front/TileQuadTree.h"
#include "map/layers/objects/SparseGridObjectLayerData.h"

namespace Qelt::Map {

/// The data of the front layer: a grid of big tiles that share a few templates. The position of a tile is its centre.
/// The tiles are invisible. The children of a tile are trees, rocks and hills.
///
/// `UpdateViewport` queues a frame action that adds and removes the `TileObjectData` of children. Another frame
/// action hides the children that are outside the viewport or under a unit, and shows the others.
class TileGridObjectLayerData final : public MapObjectLayerData, public IGridObjectLayerData {
public:
    TileGridObjectLayerData(LayerSetup setup, std::vector<Ref<KeepScaleConfig>> scaleConfigs);

    /// If true, all children of a tile change in the same frame as the LOD. If false, only children of the type
    /// `ExpectChangeLODInCurrentFrame` change in that frame.
    bool disableLODFlicker = false;
    /// True if the layer has created a decoration that keeps its size on the screen.
    bool hasScaleObject = false;
    /// The scale factor of decorations that keep their size on the screen. 1 until a factor has been computed.
    float objectScale() const {
        return scaleUpdater_.currentScaleFactor() == 0 ? 1 : scaleUpdater_.currentScaleFactor();
    }

    /// Rounds towards 0, so a position just outside the grid can be in column or row 0.
    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const override;
    using MapObjectLayerData::GetObjectData;
    MapObjectData* GetObjectData(int x, int y) const override;
    /// The big tiles of all cells, row by row. Null for an empty cell.
    std::vector<MapObjectData*> gridObjects() const;
    /// Appends the big tiles in the map's viewport, row by row.
    void GetTilesInViewport(std::vector<MapObjectData*>& tiles) const;
    /// True if the tile is in the viewport, but not in the viewport's last column or last row.
    bool IsInViewRange(const MapObjectData& record, const Rect& viewport) const;
    bool IsInViewRange(const MapObjectData& record) const;
    /// True if the cell is at the edge of the map's viewport or outside.
    bool IsBoundsTile(int x, int y) const;
    /// Returns the index of a tile's quadrant. `x` and `z` are relative to the tile's corner.
    int GetSubRegionIndex(float x, float z) const { return (x >= tileWidth() / 2) + 2 * (z >= tileHeight() / 2); }
    int GetCurrentLOD() const { return std::max(currentLOD(), 0); }
    static bool IsTileObjectLODConnected(const ModelTemplate& tileTemplate, int childIndex, int lod, int nextLOD) {
        return tileTemplate.GetConnectedPrefabIndexInNextLOD(childIndex, lod, nextLOD) >= 0;
    }

    /// Queues an action if the viewport or the zoom has changed. Removes the layer's earlier action unless it is
    /// already running. Always returns false, because the LOD changes later, in the queued action.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;

    // These two functions do nothing, because only frame actions show and hide tiles.

    void RefreshObjectsInViewport() override {}
    void SetObjectsActiveStateInRange(const Rect2D& /*cells*/, bool /*active*/) {}

    void UpdateObjectScaleAtHeight() { UpdateScale(); }
    /// Scales the record if it is a decoration that keeps its size on the screen.
    void SetScale(MapObjectData& record, float factor) override;

    /// Queues an action that hides the decorations under a unit. Checks only the tile at the unit's centre.
    void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    /// The decorations under the unit appear again at the next update of their tile.
    void OnHideNPC(int64_t npcID);
    bool IsIDTaken(int tileObjectID) const { return unitCounts_.contains(tileObjectID); }

    /// Returns the id of a child, or 0 if there is no such child. The id stays the same while the tile is in the layer.
    int GetObjectID(TileChild child);
    /// Returns null if the child has no record.
    TileObjectData* GetTileObject(int id) const;
    bool HasTileObject(int id) const { return tileObjects_.contains(id); }

    // Used by the frame actions, directly or indirectly.

    /// Returns true if the LOD has changed. The tiles are updated by `UpdateViewportFromAction`.
    bool SetZoomFromAction(float zoom) { return SetZoomIfChanged(zoom); }
    void UpdateViewportFromAction(FrameAction& parent, bool lodChanged, const Rect& viewport);
    /// With `instant`, changes only the children that must change in this frame.
    void SetTileActiveFromAction(FrameAction& parent, int tileIndex, bool active, int lod, bool instant);
    /// Shows or hides the child at its own LOD.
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
        /// Null if the cell is empty or its template is unknown.
        std::shared_ptr<const ModelTemplate> tileTemplate;
        /// The id of the first child. The other children have the next lower ids, in the order of their LODs. 0 until
        /// an id is needed.
        int firstChildID = 0;
        /// The ids of the children with records, in the order of their creation.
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

    std::vector<Cell> cells_;
    std::unordered_map<int, TileQuadTree> treesByTemplate_;
    std::unordered_map<int, std::shared_ptr<TileObjectData>> tileObjects_;

    // The viewport of the last update, and the cells in that viewport. Both change when the update starts, before the
    // child actions show and hide the tiles.

    GridWindow window_;
    std::optional<Rect> lastViewport_;

    /// The children under each unit.
    std::unordered_map<int64_t, std::vector<int>> npcTakenIDs_;
    /// The number of units on each child.
    std::unordered_map<int, int> unitCounts_;
    std::vector<TileObjectInfo> intersected_;

    int viewportQueue_;
    int sweepQueue_;
    int overlapQueue_;
    int actionTimeStamp_ = 0;
};

}  // namespace Qelt::Map
