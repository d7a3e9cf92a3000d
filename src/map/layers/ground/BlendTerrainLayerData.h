#pragma once

#include "map/geometry/GridWindow.h"
#include "map/layers/ground/BlendTerrainTileData.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

/// The grid of ground tiles. `PushTile`, `PopTile` and `ClearTile` do not notify the view.
class BlendTerrainLayerData : public MapObjectLayerData {
public:
    explicit BlendTerrainLayerData(LayerSetup setup)
        : MapObjectLayerData(std::move(setup)), tiles_(CheckedCellCount()) {}

    /// Returns null for an empty cell and outside the grid.
    BlendTerrainTileData* GetTile(int x, int y) const { return HasCell(x, y) ? tiles_[CellIndex(x, y)] : nullptr; }
    MapObjectData* GetObject(int x, int y) const { return GetTile(x, y); }
    /// Returns the id of the template for that type and index, and registers the tile as a user of the template.
    /// Returns 0 if there is no prefab for the type and index, or if the prefab cannot be loaded.
    static int GetModelTemplateID(int tileDataID, int type, int index);

    /// Covers corners of a tile with the ground `type`. Each set bit of `index` is a corner. With `setAbsoluteValue`,
    /// sets the tile's index and type to `index` and `type` instead. Creates the tile if the cell is empty. Returns
    /// null outside the grid and if `index` is below 1.
    BlendTerrainTileData* PushTile(int x, int y, int index, int type, bool setAbsoluteValue, bool changeRandomTile);
    /// Returns the index that `PushTile` would set, or nothing outside the grid and if `index` is below 1. With
    /// `changeRandomTile`, the index may be random, so `PushTile` may set a different index.
    std::optional<int> GetPushTileResult(int x, int y, int index, int type, bool changeRandomTile,
                                         std::span<const int> excludedTileIndices = {}) const;
    /// Removes the ground from the corners whose bits are set in `index`, and returns the tile's new index. If there is
    /// no model for the new index, removes the tile and returns 0.
    int PopTile(int x, int y, int index);
    void ClearTile(int x, int y);
    /// Makes the grid a square in the centre of the map. Tiles move with their cells. Tiles outside the new grid stay
    /// in the layer, but have no cell. Hides all tiles until the next update. Throws if the size is invalid.
    void Resize(int newSize);

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    const Rect& lastViewport() const { return lastViewport_; }
    bool IsInViewRange(int x, int y, const Rect& viewport) const { return GetViewRect(viewport).Contains(x, y); }
    void SetObjectVisibility(int x, int y, bool visible, int lod);

    void OnDestroy() override;

protected:
    bool IsAbleToAdd(const MapObjectData& record) const override {
        return dynamic_cast<const BlendTerrainTileData*>(&record);
    }
    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override;

    // These functions describe the objects that are visible at a LOD. In this class, the objects are always the tiles.

    virtual MapObjectData* GetLODTile(int /*lod*/, int x, int y) const { return GetTile(x, y); }
    virtual Vector2Int GetLODDimension(int /*lod*/) const { return GridSize(); }
    virtual Rect2D GetTerrainViewRect(int /*lod*/, const Rect& viewport) const { return GetViewRect(viewport); }

    /// Shows the cells in the viewport at the current LOD.
    void ShowCells(const Rect& viewport);

private:
    Vector2Int CellOf(const MapObjectData& tile) const;
    void MoveWindow(const Rect2D& view);
    void SetCellActive(int x, int y, bool active, int lod);

    /// Row by row. `ObjectTable` owns the tiles.
    std::vector<BlendTerrainTileData*> tiles_;
    Rect lastViewport_{-100000, -100000, 0, 0};
    GridWindow window_;
};

}  // namespace Qelt::Map
