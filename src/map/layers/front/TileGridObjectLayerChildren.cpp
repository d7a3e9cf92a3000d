// The functions of `TileGridObjectLayerData` for the children of the big tiles: their records, their scale, and the
// units that hide them.

#include "map/kernel/Map.h"
#include "map/layers/front/FrontActions.h"
#include "map/layers/front/TileGridObjectLayerData.h"

namespace Qelt::Map {

// Ids count down from `firstChildID`, first by LOD and then by local index. If `firstChildID` is
// 500 and the children of LOD 1 start at 4, the child with local index 2 gets 500 - 4 - 2 = 494.
// Returns 0 if the tile has no template or the index is out of range. A negative LOD counts as 0.
int TileGridObjectLayerData::GetObjectID(TileChild child) {
    Cell& cell = cells_.at(child.tileIndex);
    const int lod = std::max(child.lod, 0);
    if (!cell.tileTemplate || child.localIndex < 0 ||
        child.localIndex >= std::ssize(cell.tileTemplate->GetChildPrefabTransform(lod)))
        return 0;
    // Ids for the children of all LODs are reserved together on the first request, so a tile that
    // is never asked for takes none.
    if (cell.firstChildID == 0) {
        cell.firstChildID =
            Map::Current().data().ReserveCustomObjectIDs(cell.tileTemplate->GetChildModelTemplateCount());
    }
    return cell.firstChildID - cell.tileTemplate->GetChildModelTemplateStartIndex(lod) - child.localIndex;
}

TileObjectData* TileGridObjectLayerData::GetTileObject(int id) const {
    const auto found = tileObjects_.find(id);
    return found == tileObjects_.end() ? nullptr : found->second.get();
}

void TileGridObjectLayerData::AddTileObject(TileChild child) {
    const int id = GetObjectID(child);
    if (id == 0 || HasTileObject(id)) return;
    Cell& cell = cells_[child.tileIndex];
    const ChildPrefabTransform& planted = cell.tileTemplate->GetChildPrefabTransform(child.lod)[child.localIndex];
    TileObjectData& record = *(tileObjects_[id] = TileObjectDataPool::Require(id, child, planted, OriginOf(cell)));
    // `children` must list the same ids as `tileObjects_` holds for this tile, because
    // `RemoveChildren` looks up each listed id and expects a record.
    cell.children.push_back(id);
    hasScaleObject |= planted.objectType == TileObjectType::ScaleDecorationObject;
    SetObjectActiveOnly(record, Utils::RectOverlap(record.GetBounds(), Map::Current().viewport()) && !IsIDTaken(id));
}

void TileGridObjectLayerData::RemoveTileObject(int id) {
    // `extract` takes the record out of the map but keeps it alive in `entry`, so it can still be
    // deactivated before it goes back to the pool.
    const auto entry = tileObjects_.extract(id);
    if (!entry) return;
    std::erase(cells_[entry.mapped()->tileIndex()].children, id);
    SetObjectActiveOnly(*entry.mapped(), false);
    TileObjectDataPool::Release(std::move(entry.mapped()));
}

void TileGridObjectLayerData::UpdateTileObject(int id) {
    if (TileObjectData* record = GetTileObject(id)) {
        SetObjectActiveOnly(*record, record->GetBounds().Overlaps(Map::Current().viewport()) && !IsIDTaken(id));
    }
}

void TileGridObjectLayerData::SetObjectActiveOnly(TileObjectData& record, bool active) {
    if (active == record.IsObjActive()) return;
    // Scaled before activation, so that the object does not appear at an outdated size.
    if (active) SetObjectScale(record);
    SetObjectActiveFromAction(record, active, record.lod());
}

void TileGridObjectLayerData::SetScale(MapObjectData& record, float factor) {
    const auto* const child = dynamic_cast<const TileObjectData*>(&record);
    if (child && child->objectType() == TileObjectType::ScaleDecorationObject)
        Rescale(record, Vector3::One() * factor * child->baseScale());
}

void TileGridObjectLayerData::OnShowNPC(int64_t npcID, Vector3 center, float radius) {
    Map::Current().AddFrameAction(
        overlapQueue_, std::make_unique<FrameActionCheckDecorationObjectOverlap>(*this, npcID, center, radius));
}

// Searches just the tile under `center`.
void TileGridObjectLayerData::HideDecorationObject(int64_t npcID, Vector3 center, float radius) {
    const auto [x, y] = FromWorldPositionToCoordinate(center);
    if (!HasCell(x, y)) return;
    const int tileIndex = CellIndex(x, y);
    const Cell& cell = cells_[tileIndex];
    if (!cell.tileTemplate) return;

    intersected_.clear();
    const Rect extent{0, 0, tileWidth(), tileHeight()};
    // One tree serves all tiles with the same template and is built on first use. Its positions
    // are relative to the tile, hence the subtraction of the tile's origin below.
    const auto tree = treesByTemplate_.try_emplace(cell.tileTemplate->id(), *cell.tileTemplate, extent).first;
    tree->second.GetIntersection(center - OriginOf(cell), radius, intersected_);
    for (const TileObjectInfo& hit : intersected_) {
        // A hit may have no record yet. Its id is marked all the same, so that `AddTileObject`
        // later creates it hidden.
        const int id = GetObjectID({tileIndex, hit.lod, hit.index});
        npcTakenIDs_[npcID].push_back(id);
        // Several units can cover one object. With two units the count is 2, and the object stays
        // taken until both have left.
        ++unitCounts_[id];
        if (TileObjectData* record = GetTileObject(id)) SetObjectActiveOnly(*record, false);
    }
}

// Does not show the objects itself. The next `UpdateTileObject` of the sweep does so once no unit
// takes them.
void TileGridObjectLayerData::OnHideNPC(int64_t npcID) {
    // A check that is still waiting must go first. If it ran after this call, it would mark
    // objects for a unit that is already hidden.
    Map::Current().frameActionManager().RemoveActionsIf(
        overlapQueue_, [&](const FrameAction& check) { return check.owner() == this && check.key() == npcID; });
    const auto taken = npcTakenIDs_.extract(npcID);
    if (!taken) return;
    for (const int id : taken.mapped()) {
        if (--unitCounts_[id] == 0) unitCounts_.erase(id);
    }
}

}  // namespace Qelt::Map
