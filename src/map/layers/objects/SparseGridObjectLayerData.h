#pragma once

#include <map>

#include "map/geometry/GridWindow.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

class IGridObjectLayerData {
public:
    /// Null for an empty cell, and outside the grid.
    virtual MapObjectData* GetObjectData(int x, int y) const = 0;

protected:
    ~IGridObjectLayerData() = default;
};

/// A square grid with at most one object in a cell, in which empty cells cost nothing. An object keeps its cell when it
/// is moved.
class SparseGridObjectLayerData : public MapObjectLayerData, public IGridObjectLayerData {
public:
    using MapObjectLayerData::MapObjectLayerData;

    using MapObjectLayerData::GetObjectData;
    MapObjectData* GetObjectData(int x, int y) const override;
    /// After a resize it has null entries for the empty cells that were carried over, which count as taken.
    const std::map<Vector2Int, MapObjectData*>& gridObjects() const { return gridObjects_; }
    /// False for a block that is not wholly in the grid.
    bool IsEmpty(int x, int y, int width, int height) const;

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetObjectsActiveStateInRange(int x, int y, int width, int height, bool active);
    /// Makes the grid a square in the middle of the map. What falls outside stays in the layer without a cell.
    void Resize(int newSize);
    /// Does nothing: an object keeps its cell.
    void UpdateCoordinate(MapObjectData& /*record*/, Vector2Int /*oldCell*/, Vector2Int /*newCell*/) {}

    void OnDestroy() override;

protected:
    bool IsAbleToAdd(const MapObjectData& record) const override;
    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override;

private:
    std::map<Vector2Int, MapObjectData*> gridObjects_;
    GridWindow window_;
};

}  // namespace Qelt::Map
