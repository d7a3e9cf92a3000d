/*
 * Keeps the ground tiles in a grid of plain pointers and decides which of them are active. Edits
 * change a tile's type and index first and then look up the matching template. The add and remove
 * callbacks keep the grid in step with the object table, which owns the tiles. For the viewport,
 * `UpdateViewport` sets the LOD and moves a window over the grid, which reports cells to
 * `SetCellActive`.
 */
#include "map/layers/ground/BlendTerrainLayerData.h"

#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {

int BlendTerrainLayerData::GetModelTemplateID(int tileDataID, int type, int index) {
    // Index 0 means that no corner is covered, so no prefab is looked up.
    if (index == 0) return 0;
    Map& map = Map::Current();
    const std::string path = map.data().terrainPrefabManager().GetPrefab(type, index);
    const ModelTemplate* shown = map.GetOrCreateModelTemplate(tileDataID, path, {.preload = true});
    return shown ? shown->id() : 0;
}

BlendTerrainTileData* BlendTerrainLayerData::PushTile(int x, int y, int index, int type, bool setAbsoluteValue,
                                                      bool changeRandomTile) {
    if (!HasCell(x, y) || index < 1) return nullptr;
    BlendTerrainTileData* tile = GetTile(x, y);
    if (!tile) {
        const auto created = BaseObject::Create<BlendTerrainTileData>(
            Map::Current().nextCustomObjectID(), FromCoordinateToWorldPosition(x, y), 0, index, type);
        // Once added, the tile is owned by the object table, so the raw pointer outlives
        // `created`.
        if (!AddOrDiscard(created)) return nullptr;
        tile = created.get();
    }
    if (setAbsoluteValue) {
        tile->SetTile(index, type);
    } else {
        tile->PushTile(index, type, changeRandomTile);
    }
    // Uses the tile's own type and index, because a push can leave values that differ from the
    // arguments.
    tile->SetModelTemplateID(GetModelTemplateID(tile->id(), tile->type(), tile->index()));
    return tile;
}

std::optional<int> BlendTerrainLayerData::GetPushTileResult(int x, int y, int index, int type, bool changeRandomTile,
                                                            std::span<const int> excludedTileIndices) const {
    if (!HasCell(x, y) || index < 1) return std::nullopt;
    const BlendTerrainTileData* tile = GetTile(x, y);
    return tile ? tile->GetPushTileResult(index, type, changeRandomTile, excludedTileIndices) : index;
}

int BlendTerrainLayerData::PopTile(int x, int y, int index) {
    BlendTerrainTileData* const tile = GetTile(x, y);
    if (!tile) return 0;
    tile->PopTile(index);
    tile->SetModelTemplateID(GetModelTemplateID(tile->id(), tile->type(), tile->index()));
    // An id of 0 covers both an empty tile and an index without a usable prefab. `ClearTile`
    // removes the tile, so `tile` must not be used after it.
    if (tile->GetModelTemplateID() != 0) return tile->index();
    ClearTile(x, y);
    return 0;
}

void BlendTerrainLayerData::ClearTile(int x, int y) {
    if (const BlendTerrainTileData* tile = GetTile(x, y)) RemoveObjectData(tile->id());
}

void BlendTerrainLayerData::Resize(int newSize) {
    // The product needs 64 bits: 65536 * 65536 is 4294967296, which does not fit into an `int`.
    if (newSize < 1 || int64_t{newSize} * newSize > MapDef::kMaxGridCells)
        throw std::invalid_argument("the ground cannot have that size");
    // Must come before the tiles move, because the window hides them by their old coordinates.
    MoveWindow(Rect2D::empty);

    // Growing from 10 to 14 columns gives a shift of 2, so old cell (0, 0) becomes (2, 2).
    // Shrinking from 10 to 6 gives -2, so new cell (0, 0) takes the tile of old cell (2, 2).
    const int shift = (newSize - grid().cols) / 2;
    const Rect2D all{0, 0, newSize - 1, newSize - 1};
    std::vector<BlendTerrainTileData*> moved;
    // `GetTile` still uses the old grid here and gives null outside it, which leaves the added
    // cells empty. `CentreGrid` must therefore wait until all tiles are collected.
    ForEachCell(all, [&](int x, int y) { moved.push_back(GetTile(x - shift, y - shift)); });
    tiles_ = std::move(moved);
    CentreGrid(newSize);
    // World positions depend on the new grid, so they are set after `CentreGrid`.
    ForEachCell(all, [&](int x, int y) {
        if (const BlendTerrainTileData* tile = GetTile(x, y))
            SetObjectPosition(tile->id(), FromCoordinateToWorldPosition(x, y));
    });
}

bool BlendTerrainLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    // The zoom comes first, because `ShowCells` chooses the cells by the current LOD.
    const bool lodChanged = SetZoomIfChanged(newZoom);
    ShowCells(newViewport);
    return lodChanged;
}

void BlendTerrainLayerData::ShowCells(const Rect& viewport) {
    lastViewport_ = viewport;
    MoveWindow(GetTerrainViewRect(currentLOD(), viewport));
}

void BlendTerrainLayerData::MoveWindow(const Rect2D& view) {
    window_.Move(view, GetLODDimension(currentLOD()), currentLOD(),
                 std::bind_front(&BlendTerrainLayerData::SetCellActive, this));
}

void BlendTerrainLayerData::SetCellActive(int x, int y, bool active, int lod) {
    MapObjectData* const shown = GetLODTile(lod, x, y);
    if (!shown) return;
    // After the ground was edited, the view may show a tile whose state is inactive, or hide an active tile. Always
    // notify the view, so that it matches the state again. `SetObjectActive` notifies only of changes, so set the
    // opposite state first.
    SetObjectActiveImpl(*shown, !active);
    SetObjectActive(*shown, active, lod);
}

// Acts on the ground tile itself whatever the `lod`, and does not force a notification as
// `SetCellActive` does.
void BlendTerrainLayerData::SetObjectVisibility(int x, int y, bool visible, int lod) {
    if (BlendTerrainTileData* tile = GetTile(x, y)) SetObjectActive(*tile, visible, lod);
}

// With tiles 10 wide and a grid that starts at 0, a corner stored as 29.9999 becomes 30.0999 and
// falls in column 3, not 2.
Vector2Int BlendTerrainLayerData::CellOf(const MapObjectData& tile) const {
    // Use a point inside the tile: after a rounding error, the corner itself could be in the previous cell.
    return FromWorldPositionToCoordinate(tile.GetPosition() + Vector3{tileWidth(), 0, tileHeight()} / 100);
}

void BlendTerrainLayerData::OnAddObjectData(MapObjectData& record) {
    const auto [x, y] = CellOf(record);
    if (!HasCell(x, y)) return;
    tiles_[CellIndex(x, y)] = static_cast<BlendTerrainTileData*>(&record);
    // Sets the state without notifying the view.
    SetObjectActiveImpl(record, !isLoading && IsInViewRange(x, y, Map::Current().viewport()));
}

void BlendTerrainLayerData::OnRemoveObjectData(MapObjectData& record) {
    const auto [x, y] = CellOf(record);
    // Compares the pointers, because after a resize another tile may occupy the cell at this
    // position. If the tile has no cell, the search below changes nothing.
    if (GetTile(x, y) == &record) {
        tiles_[CellIndex(x, y)] = nullptr;
    } else {
        // The tile may have been moved, so its position does not identify its cell.
        std::ranges::replace(tiles_, static_cast<BlendTerrainTileData*>(&record), nullptr);
    }
}

void BlendTerrainLayerData::OnDestroy() {
    // Empties the cells before the base class cleans up, so that they do not keep pointers to
    // destroyed tiles.
    std::ranges::fill(tiles_, nullptr);
    MapObjectLayerData::OnDestroy();
}

}  // namespace Qelt::Map
