#pragma once

#include "map/geometry/GridWindow.h"
#include "map/layers/ground/BlendTerrainTileData.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

/// The grid of the ground's tiles. Its editing operations do not tell the view.
class BlendTerrainLayerData : public MapObjectLayerData {
public:
    explicit BlendTerrainLayerData(LayerSetup setup)
        : MapObjectLayerData(std::move(setup)), tiles_(CheckedCellCount()) {}

    /// Null for an empty cell, and outside the grid.
    BlendTerrainTileData* GetTile(int x, int y) const { return HasCell(x, y) ? tiles_[CellIndex(x, y)] : nullptr; }
    MapObjectData* GetObject(int x, int y) const { return GetTile(x, y); }
    /// Notes the template as that tile's. 0 for a type or an index without a template, or with one that does not load.
    static int GetModelTemplateID(int tileDataID, int type, int index);

    /// With `setAbsoluteValue` the tile becomes just that. Null outside the grid and for an index below 1.
    BlendTerrainTileData* PushTile(int x, int y, int index, int type, bool setAbsoluteValue, bool changeRandomTile);
    /// The index that the cell would get; nothing where `PushTile` gives null.
    std::optional<int> GetPushTileResult(int x, int y, int index, int type, bool changeRandomTile,
                                         std::span<const int> excludedTileIndices = {}) const;
    /// Answers the index that is left. A tile with nothing left to show is removed.
    int PopTile(int x, int y, int index);
    void ClearTile(int x, int y);
    /// Makes the grid a square in the middle of the map. The tiles move with their cells, those that fall outside stay
    /// in the layer without one, and nothing is shown until the next update.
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

    // What a LOD shows: here the tiles, at every one.
    virtual MapObjectData* GetLODTile(int /*lod*/, int x, int y) const { return GetTile(x, y); }
    virtual Vector2Int GetLODDimension(int /*lod*/) const { return GridSize(); }
    virtual Rect2D GetTerrainViewRect(int /*lod*/, const Rect& viewport) const { return GetViewRect(viewport); }

    /// Shows the viewport at the current LOD.
    void ShowCells(const Rect& viewport);

private:
    Vector2Int CellOf(const MapObjectData& tile) const;
    void MoveWindow(const Rect2D& view);
    void SetCellActive(int x, int y, bool active, int lod);

    /// Row by row. The table of objects owns them.
    std::vector<BlendTerrainTileData*> tiles_;
    Rect lastViewport_{-100000, -100000, 0, 0};
    GridWindow window_;
};

}  // namespace Qelt::Map
