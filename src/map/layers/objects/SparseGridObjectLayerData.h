#pragma once

#include <map>

#include "map/geometry/GridWindow.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

class IGridObjectLayerData {
public:
    /// Returns null for an empty cell and outside the grid.
    virtual MapObjectData* GetObjectData(int x, int y) const = 0;

protected:
    ~IGridObjectLayerData() = default;
};

/// A grid with at most one object in each cell. An object stays in its cell when it is moved.
class SparseGridObjectLayerData : public MapObjectLayerData, public IGridObjectLayerData {
public:
    using MapObjectLayerData::MapObjectLayerData;

    using MapObjectLayerData::GetObjectData;
    MapObjectData* GetObjectData(int x, int y) const override;
    /// The objects by cell. After `Resize`, empty cells of the old grid have null entries, and `IsEmpty` is false for
    /// these cells.
    const std::map<Vector2Int, MapObjectData*>& gridObjects() const { return gridObjects_; }
    /// Returns false if a part of the block is outside the grid.
    bool IsEmpty(int x, int y, int width, int height) const;

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetObjectsActiveStateInRange(int x, int y, int width, int height, bool active);
    /// Makes the grid a square in the centre of the map. Objects outside the new grid stay in the layer, but have no
    /// cell.
    void Resize(int newSize);
    /// Does nothing, because an object stays in its cell.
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
