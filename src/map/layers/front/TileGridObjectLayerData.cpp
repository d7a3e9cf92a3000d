/*
 * Keeps a grid of big tiles and turns viewport changes into queued work on the tiles and their
 * children. `UpdateViewport` queues an action; when it runs, the window reports the cells to show
 * or hide, and each occupied one becomes a child action that adds or removes the records of the
 * tile's children. While a tile is shown at a LOD, a sweep in a second queue keeps its children's
 * active state in step with the viewport. Actions run later than the call that queued them, so
 * they carry indices and ids, and look up the cells and records anew.
 */
#include "map/layers/front/TileGridObjectLayerData.h"

#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/front/FrontActions.h"

namespace Qelt::Map {

TileGridObjectLayerData::TileGridObjectLayerData(LayerSetup setup, std::vector<Ref<KeepScaleConfig>> scaleConfigs)
    : MapObjectLayerData(std::move(setup), {}, std::move(scaleConfigs)),
      cells_(CheckedCellCount()),
      viewportQueue_(Map::Current().AddFrameActionQueue(MapDef::MAP_FRONT_TILE_QUEUE)),
      sweepQueue_(Map::Current().AddFrameActionQueue(MapDef::MAP_UPDATE_TILE_OBJECT_QUEUE)),
      overlapQueue_(Map::Current().AddFrameActionQueue(MapDef::MAP_FRONT_TILE_OVERLAPE_CHECK_QUEUE)) {}

Vector2Int TileGridObjectLayerData::FromWorldPositionToCoordinate(Vector3 position) const {
    return TruncatedCell((position - layerOffset()).XZ());
}

// Returns null both outside the grid and for an empty cell.
MapObjectData* TileGridObjectLayerData::GetObjectData(int x, int y) const {
    return HasCell(x, y) ? cells_[CellIndex(x, y)].bigTile : nullptr;
}

// Has one entry per cell, in cell order, with null for empty cells.
std::vector<MapObjectData*> TileGridObjectLayerData::gridObjects() const {
    std::vector<MapObjectData*> tiles;
    for (const Cell& cell : cells_) tiles.push_back(cell.bigTile);
    return tiles;
}

void TileGridObjectLayerData::GetTilesInViewport(std::vector<MapObjectData*>& tiles) const {
    ForEachCell(GetViewRect(Map::Current().viewport()).Within(grid().cols, grid().rows), [&](int x, int y) {
        if (MapObjectData* tile = GetObjectData(x, y)) tiles.push_back(tile);
    });
}

// Leaves out the last column and row of the view: if `minX` is 2 and `maxX` is 5, a tile in column
// 4 can be in range, but one in column 5 cannot.
bool TileGridObjectLayerData::IsInViewRange(const MapObjectData& record, const Rect& viewport) const {
    const Rect2D view = GetViewRect(viewport);
    const auto [x, y] = FromWorldPositionToCoordinate(record.GetPosition());
    return view.Contains(x, y) && x != view.maxX && y != view.maxY;
}

bool TileGridObjectLayerData::IsInViewRange(const MapObjectData& record) const {
    return IsInViewRange(record, Map::Current().viewport());
}

// Also true for tiles outside the view. With columns 2 to 5 in view, only columns 3 and 4 can give
// false.
bool TileGridObjectLayerData::IsBoundsTile(int x, int y) const {
    const Rect2D view = GetViewRect(Map::Current().viewport());
    return x <= view.minX || x >= view.maxX || y <= view.minY || y >= view.maxY;
}

void TileGridObjectLayerData::OnAddObjectData(MapObjectData& record) {
    SetObjectActiveImpl(record, IsInViewRange(record));
    const auto [x, y] = FromWorldPositionToCoordinate(record.GetPosition());
    if (!HasCell(x, y)) return;

    Cell& cell = cells_[CellIndex(x, y)];
    // The old tile must be cleared before `bigTile` and `tileTemplate` are replaced, because its
    // id and template are needed to find its sweeps.
    EmptyCell(cell);
    cell.bigTile = &record;
    if (auto* tileTemplate = Map::Current().FindObject<ModelTemplate>(record.GetModelTemplateID()))
        cell.tileTemplate = Share(*tileTemplate);
}

// Searches by address and not by position, so the record is found even if its position no longer
// matches its cell.
void TileGridObjectLayerData::OnRemoveObjectData(MapObjectData& record) {
    const auto cell = std::ranges::find(cells_, &record, &Cell::bigTile);
    if (cell != cells_.end()) EmptyCell(*cell);
}

// `RemoveTileObject` erases the id from `children`, which is what ends the first loop. The sweeps
// go next, while the cell still knows its tile; resetting the cell comes last.
void TileGridObjectLayerData::EmptyCell(Cell& cell) {
    while (!cell.children.empty()) RemoveTileObject(cell.children.back());
    // Tries every LOD, because sweeps of more than one LOD can exist while a LOD change is in
    // progress.
    for (int lod = 0; cell.tileTemplate && lod < cell.tileTemplate->childLODCount(); ++lod) {
        Map::Current().RemoveFrameAction(sweepQueue_,
                                         FrameActionUpdateTileObjects::MakeActionKey(cell.bigTile->id(), lod));
    }
    cell = {};
}

void TileGridObjectLayerData::OnDestroy() {
    // The map is emptied before the records go back to the pool, so no lookup can find a released
    // record.
    for (auto& [id, record] : std::exchange(tileObjects_, {})) TileObjectDataPool::Release(std::move(record));
    // Keeps the number of cells, so that tile indices stay in range.
    cells_.assign(cells_.size(), {});
    MapObjectLayerData::OnDestroy();
}

bool TileGridObjectLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    constexpr int kLastTimeStamp = 10000;
    Map& map = Map::Current();
    // A newer viewport replaces updates that have not started. One that is running stays, because
    // it has already changed part of the state.
    map.frameActionManager().RemoveActionsIf(
        viewportQueue_, [this](const FrameAction& action) { return action.owner() == this && !action.IsRunning(); });
    actionTimeStamp_ = std::min(actionTimeStamp_ + 1, kLastTimeStamp);
    // `lastViewport_` changes when an update runs, not when it is queued. A dropped update
    // therefore does not hide a change: the new viewport is still compared with the last one
    // applied.
    if (newViewport != lastViewport_ || !Maths::Approximately(newZoom, lastCheckedZoom())) {
        map.AddFrameAction(viewportQueue_, std::make_unique<FrameActionUpdateFrontLayerViewport>(
                                               *this, actionTimeStamp_, lastCheckedZoom(), newViewport, newZoom));
    }
    return false;
}

// Visits the cells whose state changes and adds their actions to `parent`. `currentLOD()` must
// already match the new zoom.
void TileGridObjectLayerData::UpdateViewportFromAction(FrameAction& parent, bool lodChanged, const Rect& viewport) {
    window_.Move(GetViewRect(viewport), GridSize(), currentLOD(), [&](int x, int y, bool active, int lod) {
        SetObjectActiveTop(parent, x, y, active, lod, lodChanged);
    });
    lastViewport_ = viewport;
}

void TileGridObjectLayerData::SetObjectActiveTop(FrameAction& parent, int x, int y, bool active, int lod,
                                                 bool changeLODInCurrentFrame) {
    const MapObjectData* tile = GetObjectData(x, y);
    if (!tile) return;
    // When a tile is shown because of a LOD change, `oldLOD` is the layer's previous LOD.
    // Otherwise it is the one the window reports, which for hiding selects the children to remove.
    FrameActionSetFrontTileVisibility::Change change{.tileID = tile->id(),
                                                     .tileIndex = CellIndex(x, y),
                                                     .visible = active,
                                                     .oldLOD = active && changeLODInCurrentFrame ? lastLOD() : lod,
                                                     .newLOD = currentLOD(),
                                                     .changeLODInCurrentFrame = changeLODInCurrentFrame,
                                                     .position = tile->GetPosition()};
    // This action gets `change` while `instant` is still false, so it later handles all remaining
    // children.
    parent.AddChildAction(std::make_unique<FrameActionSetFrontTileVisibility>(*this, change));
    if (!changeLODInCurrentFrame) return;
    // Some children of the tile may have to change in this frame, so run a copy of the queued action now. The queued
    // action later changes the remaining children.
    change.instant = true;
    FrameActionSetFrontTileVisibility(*this, change).RunToEnd();
}

// `lod` applies to the children. The big tile itself uses LOD 0.
void TileGridObjectLayerData::SetTileActiveFromAction(FrameAction& parent, int tileIndex, bool active, int lod,
                                                      bool instant) {
    const Cell& cell = cells_.at(tileIndex);
    if (!cell.bigTile) return;
    SetObjectActiveFromAction(*cell.bigTile, active, 0);
    if (!cell.tileTemplate) return;

    // With `disableLODFlicker` set, the instant run handles all children, so the whole tile
    // changes LOD at once. Otherwise it takes just the urgent ones and leaves the rest to the
    // queued action.
    const bool onlyUrgent = instant && !disableLODFlicker;
    if (active) {
        AddChildren(parent, tileIndex, lod, onlyUrgent);
    } else {
        RemoveChildren(parent, tileIndex, lod, onlyUrgent);
    }
}

void TileGridObjectLayerData::AddChildren(FrameAction& parent, int tileIndex, int lod, bool onlyUrgent) {
    const Cell& cell = cells_[tileIndex];
    const std::span<const ChildPrefabTransform> children = cell.tileTemplate->GetChildPrefabTransform(lod);
    if (children.empty()) return;

    // Ids within a LOD fall by one per index, so `firstID - index` gives the same id as
    // `GetObjectID`: from 496, index 2 gives 494.
    const int firstID = GetObjectID({tileIndex, lod, 0});
    const int count = static_cast<int>(children.size());
    for (int index = 0; index < count; ++index) {
        const bool isUrgent = children[index].objectType == TileObjectType::ExpectChangeLODInCurrentFrame;
        // Skips children that already have a record, such as urgent ones created by the instant
        // run.
        if ((onlyUrgent && !isUrgent) || HasTileObject(firstID - index)) continue;
        parent.AddChildAction(std::make_unique<FrameActionAddTileObject>(
            *this, firstID - index, TileChild{tileIndex, lod, index}, children[index].position));
    }

    const int tileID = cell.bigTile->id();
    Map& map = Map::Current();
    // The instant run for urgent children leaves the sweep to the queued action. A sweep that
    // exists already is not added twice.
    if (onlyUrgent || map.HasAction(sweepQueue_, FrameActionUpdateTileObjects::MakeActionKey(tileID, lod))) return;
    auto sweep = std::make_unique<FrameActionUpdateTileObjects>(*this, tileID, tileIndex, lod);
    // Lists all children of the LOD, including those skipped above, since they need the checks
    // too.
    for (int index = 0; index < count; ++index) {
        sweep->AddChildAction(std::make_unique<FrameActionUpdateTileObject>(*this, firstID - index));
    }
    map.AddFrameAction(sweepQueue_, std::move(sweep));
}

// Only queues the removals. `RemoveTileObject` erases from `children`, so calling it inside the
// loop would invalidate the iteration.
void TileGridObjectLayerData::RemoveChildren(FrameAction& parent, int tileIndex, int lod, bool onlyUrgent) {
    const Cell& cell = cells_[tileIndex];
    for (const int id : cell.children) {
        const TileObjectData& child = *tileObjects_.at(id);
        const bool isUrgent = child.objectType() == TileObjectType::ExpectChangeLODInCurrentFrame;
        // Children of another LOD stay, because the old and new sets can exist side by side during
        // a LOD change.
        if (child.lod() != lod || (onlyUrgent && !isUrgent)) continue;
        parent.AddChildAction(std::make_unique<FrameActionRemoveTileObject>(*this, id));
    }
    // After a run for urgent children alone, the others still need the sweep, so it is stopped by
    // the full removal.
    if (!onlyUrgent)
        Map::Current().RemoveFrameAction(sweepQueue_,
                                         FrameActionUpdateTileObjects::MakeActionKey(cell.bigTile->id(), lod));
}

}  // namespace Qelt::Map
