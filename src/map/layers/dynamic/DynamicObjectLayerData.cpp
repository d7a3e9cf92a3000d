/*
 * Sorts entities into square regions by position and decides which ones are visible. When
 * `window_` moves, whole regions are switched on or off. An entity whose bounds disagree with its
 * region, for example because they reach into the viewport from a region outside the window, is
 * noted in `exceptions_` and tested individually at each new viewport. Changes of visibility run
 * callbacks that may add, move or remove entities, so the loops that cause them work on copied ids
 * and look each entity up again.
 */
#include "map/layers/dynamic/DynamicObjectLayerData.h"

#include "base/SetIfNew.h"
#include "map/geometry/Intersections.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

// Takes the tile size of the stored grid as the size of the whole area. Rounds up, so that a
// remainder at the edge gets a region too: with regions of 50, a width of 120 gives 3 columns.
LayerSetup CutIntoRegions(LayerSetup setup) {
    constexpr float kSize = DynamicObjectLayerData::kRegionSize;
    LayerGrid& grid = setup.header.grid;
    grid = {Maths::CeilToInt(grid.tileHeight / kSize), Maths::CeilToInt(grid.tileWidth / kSize), kSize, kSize};
    return setup;
}

}  // namespace

void DynamicObjectRegion::GetOverlappedObjects(Vector3 center, float radius, std::vector<DynamicEntity*>& list) const {
    std::ranges::copy_if(objects_, std::back_inserter(list), [&](const DynamicEntity* entity) {
        const Vector3 apart = entity->GetPosition() - center;
        // Treats half the width of the bounds as the entity's radius. An entity 4 wide and a
        // `radius` of 3 give a reach of 5, so an entity 3 away in x and 4 away in z is just
        // included. A difference in height counts as distance too.
        const float reach = entity->GetBounds().width / 2 + radius;
        return Dot(apart, apart) <= reach * reach;
    });
}

DynamicObjectLayerData::DynamicObjectLayerData(LayerSetup setup)
    : MapLayerData(CutIntoRegions(std::move(setup))), regions_(CheckedCellCount()) {}

void DynamicObjectLayerData::AddObject(const std::shared_ptr<DynamicEntity>& entity) {
    const int64_t index = GetRegionIndex(entity->GetPosition());
    // The range is checked on the 64-bit value, because the index of a distant position may not
    // fit in an `int`.
    const int region = index >= 0 && index < std::ssize(regions_) ? static_cast<int>(index) : DynamicEntity::kNoRegion;

    const auto known = allObjects_.find(entity->id());
    // Another entity with a known id replaces the old one, which `RemoveObject` hides first. For
    // an unknown id, that call does nothing.
    if (known == allObjects_.end() || known->second != entity) {
        RemoveObject(entity->id());
        // A component of the removed entity may have added another one with the same id. Keep that one.
        if (!allObjects_.emplace(entity->id(), entity).second) return;
        AddToRegion(*entity, region);
    } else if (region != entity->GetGridIndex()) {
        RemoveFromRegion(*entity);
        AddToRegion(*entity, region);
    }

    const bool isVisible = ShouldBeVisible(*entity, Map::Current().viewport());
    // Must come before `SetObjectActive`. Its callback may remove the entity, and an id inserted
    // after that would stay behind.
    if (DiffersFromRegion(*entity, isVisible)) exceptions_.insert(entity->id());
    SetObjectActive(*entity, isVisible, currentLOD());
}

void DynamicObjectLayerData::RemoveObject(int entityID) {
    // Takes the entry out before hiding the entity, so that a component that reacts to the hiding
    // can already add a new entity with this id. The extracted entry keeps the old entity alive
    // until the end of the function.
    const auto entry = allObjects_.extract(entityID);
    if (!entry) return;
    RemoveFromRegion(*entry.mapped());
    SetObjectActive(*entry.mapped(), false, currentLOD());
}

void DynamicObjectLayerData::AddToRegion(DynamicEntity& entity, int regionIndex) {
    entity.SetGridIndex(regionIndex);
    if (regionIndex != DynamicEntity::kNoRegion) regions_[regionIndex].AddObject(entity);
}

void DynamicObjectLayerData::RemoveFromRegion(DynamicEntity& entity) {
    // An exception is relative to the entity's region, so it ends when the entity leaves that
    // region. After a move, `AddObject` tests the entity again.
    exceptions_.erase(entity.id());
    if (entity.GetGridIndex() != DynamicEntity::kNoRegion) regions_.at(entity.GetGridIndex()).RemoveObject(entity);
}

bool DynamicObjectLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    // Compares with the last accepted zoom, not with the previous call, so many tiny steps add up
    // and are noticed in the end.
    const bool isNewZoom = !Maths::Approximately(newZoom, lastZoom_);
    if (isNewZoom) lastZoom_ = newZoom;
    // Must come before `UpdateObjectActiveState`, which shows entities at the current LOD.
    const bool lodChanged = isNewZoom && SwitchLOD(newZoom);
    if (SetIfNew(lastViewport_, newViewport)) UpdateObjectActiveState(newViewport);
    return lodChanged;
}

void DynamicObjectLayerData::UpdateObjectActiveState(const Rect& viewport) {
    // `SetObjectActive` reports only changes. The exceptions are therefore hidden at the old LOD
    // first, so that the loop below reports the visible ones again at the new LOD.
    if (window_.LOD() != currentLOD()) {
        ForEachEntity({exceptions_.begin(), exceptions_.end()},
                      [this](DynamicEntity& entity) { SetObjectActive(entity, false, window_.LOD()); });
    }
    window_.Move(GetViewRect(viewport), GridSize(), currentLOD(),
                 [this](int x, int y, bool active, int lod) { SetGridActive(CellIndex(x, y), active, lod); });
    // Must follow the move of the window, which treats exceptions like the rest of their region.
    // This loop corrects them by their own bounds, and forgets those that now agree with their
    // region.
    ForEachEntity({exceptions_.begin(), exceptions_.end()}, [&](DynamicEntity& entity) {
        const bool isVisible = ShouldBeVisible(entity, viewport);
        if (!DiffersFromRegion(entity, isVisible)) exceptions_.erase(entity.id());
        SetObjectActive(entity, isVisible, currentLOD());
    });
}

void DynamicObjectLayerData::SetGridActive(int gridIndex, bool active, int lod) {
    std::vector<int> ids;
    for (const DynamicEntity* entity : regions_.at(gridIndex).objects()) ids.push_back(entity->id());
    ForEachEntity(ids, [&](DynamicEntity& entity) {
        // A component of a model may have moved or replaced the entity.
        if (entity.GetGridIndex() == gridIndex) SetObjectActive(entity, active && !HidesObjectsAt(lod), lod);
    });
}

void DynamicObjectLayerData::ForEachEntity(const std::vector<int>& ids,
                                           const std::function<void(DynamicEntity&)>& visit) const {
    for (const int id : ids) {
        const auto found = allObjects_.find(id);
        if (found == allObjects_.end()) continue;
        // This copy keeps the entity alive if `visit` removes it from the table.
        const std::shared_ptr<DynamicEntity> entity = found->second;
        visit(*entity);
    }
}

void DynamicObjectLayerData::SetObjectActive(DynamicEntity& entity, bool active, int lod) {
    if (!entity.SetObjActive(active)) return;
    // A component of the model may remove the entity.
    const auto keptAlive = entity.shared_from_this();
    onActiveStateChange_(entity, lod);
}

bool DynamicObjectLayerData::IsInViewRange(const DynamicEntity& entity, const Rect& viewport) {
    return Utils::RectOverlap(entity.GetBounds(), viewport);
}

bool DynamicObjectLayerData::ShouldBeVisible(const DynamicEntity& entity, const Rect& viewport) const {
    return !HidesObjectsAt(currentLOD()) && IsInViewRange(entity, viewport);
}

bool DynamicObjectLayerData::DiffersFromRegion(const DynamicEntity& entity, bool isVisible) const {
    const int index = entity.GetGridIndex();
    if (index == DynamicEntity::kNoRegion || HidesObjectsAt(currentLOD())) return false;
    // Reverses `GetRegionIndex`: with 10 columns, index 23 is column 3 of row 2.
    return isVisible != window_.Cells().Contains(index % grid().cols, index / grid().cols);
}

int64_t DynamicObjectLayerData::GetRegionIndex(Vector3 pos) const {
    const Vector2Int cell = GetRegionCoordinate(pos);
    return cell.x + int64_t{grid().cols} * cell.y;
}

void DynamicObjectLayerData::GetOverlappedRegions(Vector3 center, float radius,
                                                  std::vector<const DynamicObjectRegion*>& list) const {
    // Widens the range by one region on each side, because an entity is listed only in the region
    // of its position, while its bounds may reach into the circle from next door. With 10 columns,
    // a circle across columns 0 to 2 gives columns 0 to 3, since -1 is clamped to 0. The 64-bit
    // sum cannot overflow, even for an extreme index.
    const auto beside = [&](float offset, int step) {
        const Vector2Int cell = GetRegionCoordinate(center + Vector3{offset, 0, offset});
        const auto within = [&](int index, int count) {
            return static_cast<int>(std::clamp<int64_t>(int64_t{index} + step, 0, count - 1));
        };
        return Vector2Int{within(cell.x, grid().cols), within(cell.y, grid().rows)};
    };
    ForEachCell(Rect2D::Between(beside(-radius, -1), beside(radius, 1)),
                [&](int x, int y) { list.push_back(&regions_.at(CellIndex(x, y))); });
}

void DynamicObjectLayerData::GetOverlappedObjects(Vector3 center, float radius,
                                                  std::vector<DynamicEntity*>& list) const {
    std::vector<const DynamicObjectRegion*> regions;
    GetOverlappedRegions(center, radius, regions);
    for (const DynamicObjectRegion* region : regions) region->GetOverlappedObjects(center, radius, list);
}

void DynamicObjectLayerData::ToggleOverlappedObjectsVisibility(Vector3 center, float radius, bool visible) {
    std::vector<DynamicEntity*> overlapped;
    GetOverlappedObjects(center, radius, overlapped);
    for (DynamicEntity* entity : overlapped) entity->SetObjActive(visible);
}

void DynamicObjectLayerData::OnDestroy() {
    exceptions_.clear();
    // The regions refer to entities that they do not own, so they are emptied before the table
    // releases the entities.
    regions_.clear();
    // Deactivate the entities, because their owners may add them to the next map. That map shows an entity only when
    // the entity changes from inactive to active.
    for (const auto& [id, entity] : std::exchange(allObjects_, {})) entity->SetObjActive(false);
}

}  // namespace Qelt::Map
