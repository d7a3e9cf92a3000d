/*
 * Finds records by grid cell and changes their active state when cells enter or leave the visible
 * window. `gridObjects_` holds plain pointers to records that the inherited table owns, so a
 * pointer must be dropped before its record is destroyed. `window_` remembers which cells are
 * visible, so `Resize` must shift it together with the records.
 */
#include "map/layers/objects/SparseGridObjectLayerData.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

MapObjectData* SparseGridObjectLayerData::GetObjectData(int x, int y) const {
    const auto found = gridObjects_.find({x, y});
    return found == gridObjects_.end() ? nullptr : found->second;
}

bool SparseGridObjectLayerData::IsEmpty(int x, int y, int width, int height) const {
    // `HasCell` comes first, so the subtractions start from a cell inside the grid. They also
    // avoid the overflow that `x + width` could cause. Example: with 10 columns and x = 8, a width
    // of 2 fits, but a width of 3 does not.
    if (!HasCell(x, y) || width <= 0 || height <= 0 || width > grid().cols - x || height > grid().rows - y)
        return false;
    bool isEmpty = true;
    ForEachCell({x, y, x + width - 1, y + height - 1}, [&](int col, int row) {
        isEmpty &= !gridObjects_.contains({col, row});
    });
    return isEmpty;
}

bool SparseGridObjectLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    const bool lodChanged = SetZoomIfChanged(newZoom);
    // Always pass LOD 0, because the LOD does not affect which cells are visible.
    window_.Move(GetViewRect(newViewport), GridSize(), 0, [this](int x, int y, bool active, int) {
        MapObjectData* const record = GetObjectData(x, y);
        if (record && !record->IgnoreViewport()) SetObjectActive(*record, active, currentLOD());
    });
    return lodChanged;
}

void SparseGridObjectLayerData::SetObjectsActiveStateInRange(int x, int y, int width, int height, bool active) {
    // Both corners are inclusive, hence the -1. Parts outside the grid are cut off: x = -2 with a
    // width of 5 covers the columns -2 to 2, and only 0 to 2 are visited.
    ForEachCell(Rect2D{x, y, x + width - 1, y + height - 1}.Within(grid().cols, grid().rows), [&](int col, int row) {
        if (MapObjectData* record = GetObjectData(col, row)) SetObjectActive(*record, active, currentLOD());
    });
}

void SparseGridObjectLayerData::Resize(int newSize) {
    const int oldSize = grid().cols;
    // Half the difference of the sizes, rounded up. Negative if the grid shrinks.
    const int shift = newSize > oldSize ? (newSize - oldSize + 1) / 2 : -((oldSize - newSize) / 2);
    // Example: growing from 4 to 7 gives a shift of 2, so column 0 becomes 2 and column 3 becomes
    // 5. Shrinking from 7 to 4 gives -1, so the columns 1 to 4 become 0 to 3, and the old columns
    // 0, 5 and 6 are not copied.
    std::map<Vector2Int, MapObjectData*> moved;
    ForEachCell(Rect2D{shift, shift, shift + oldSize - 1, shift + oldSize - 1}.Within(newSize, newSize),
                [&](int x, int y) {
                    moved[{x, y}] = GetObjectData(x - shift, y - shift);
                });
    gridObjects_ = std::move(moved);
    CentreGrid(newSize);
    window_.Shift(shift, GridSize());
}

bool SparseGridObjectLayerData::IsAbleToAdd(const MapObjectData& record) const {
    const auto [x, y] = FromWorldPositionToCoordinate(record.GetPosition());
    // This also rejects a position outside the grid, because `IsEmpty` returns false there.
    return IsEmpty(x, y, 1, 1);
}

void SparseGridObjectLayerData::OnAddObjectData(MapObjectData& record) {
    const Vector2Int cell = FromWorldPositionToCoordinate(record.GetPosition());
    gridObjects_[cell] = &record;
    SetObjectActiveImpl(record, !isLoading && GetViewRect(Map::Current().viewport()).Contains(cell.x, cell.y));
}

void SparseGridObjectLayerData::OnRemoveObjectData(MapObjectData& record) {
    // The object may have been moved, so its position may not identify the cell.
    std::erase_if(gridObjects_, [&](const auto& entry) { return entry.second == &record; });
}

void SparseGridObjectLayerData::OnDestroy() {
    // Drop the pointers first, because the base class destroys the records.
    gridObjects_.clear();
    MapObjectLayerData::OnDestroy();
}

}  // namespace Qelt::Map
