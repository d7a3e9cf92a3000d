/*
 * Finds the records to show or hide by comparing what the previous and the new outer viewport
 * touch, so a movement needs two tree queries instead of a pass over all records. `UpdateViewport`
 * starts this comparison, and `UpdateObjectActiveState` passes the differences to
 * `SetObjectActive`. Added and moved records are tested individually against the map's viewport.
 * The queries share the buffer `found_`, so its contents must be copied or moved out before a
 * listener can run.
 */
#include "map/layers/objects/QuadTreeObjectLayerData.h"

#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

constexpr int kObjectTreeDepth = 4;
constexpr CheckQuadTreeObjectVisibility kTouches{&QuadTreeIntersectionTest::IntersectCondition};

MapLayerViewport ViewportFarAway() {
    const float margin = Map::Current().isEditorMode() ? 200 : 20;
    return {{-10000, -10000, 1000, 1000}, {margin, margin}, {0, 0}, {10000, 10000}};
}

}  // namespace

QuadTreeObjectLayerData::QuadTreeObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager,
                                                 Ref<KeepScaleConfig> scaleConfig)
    : MapObjectLayerData(std::move(setup), std::move(groupManager), {scaleConfig}),
      tree_({0, 0, GetLayerWidthInMeter(), GetLayerHeightInMeter()}, kObjectTreeDepth),
      viewport_(ViewportFarAway()) {}

bool QuadTreeObjectLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    const bool lodChanged = SetZoomIfChanged(newZoom);
    // The first update runs even if the viewport reports no change. It has no previous rectangle,
    // so it passes an empty one, which skips the query for records to hide.
    if (viewport_.Update(newViewport) != MapLayerViewport::Change::None || firstUpdate_) {
        UpdateObjectActiveState(std::exchange(firstUpdate_, false) ? Rect() : viewport_.lastOuterViewport(),
                                viewport_.outerViewport());
    }
    return lodChanged;
}

// Example: the rectangle moves from x 0 to 100 to x 50 to 150. A small record at x 20 gets the
// value 1 and is hidden, one at 70 gets 3 and stays as it is, and one at 120 gets 2 and is shown.
void QuadTreeObjectLayerData::UpdateObjectActiveState(const Rect& before, const Rect& now) {
    // The first query below adds 1 to the `visibilityValue` of each record that it finds. The second query adds 2. If
    // the value is 3, the record is in both rectangles, and its active state does not change.
    constexpr int kOnlyBefore = 1;
    constexpr int kOnlyNow = 2;
    found_.clear();
    if (before.width != 0) tree_.GetIntersection(before, kTouches, found_, kOnlyBefore);
    tree_.GetIntersection(now, kTouches, found_, kOnlyNow);

    // A listener may query the tree, which overwrites `found_`.
    std::vector<ModelData*> found = std::move(found_);
    for (ModelData* record : found) {
        // Reset the value, because the next update adds to it again. If the list contains a record
        // twice, the second pass reads 0 and does nothing.
        const int mark = std::exchange(record->visibilityValue, 0);
        if (mark == kOnlyBefore || mark == kOnlyNow) SetObjectActive(*record, mark == kOnlyNow, currentLOD());
        if (mark == kOnlyNow) SetObjectScale(*record);
    }
    // Return the storage to the buffer, so that the next query can reuse its capacity.
    found_ = std::move(found);
}

const std::vector<ModelData*>& QuadTreeObjectLayerData::Query(const Rect& area, CheckQuadTreeObjectVisibility check) {
    found_.clear();
    // A step of 0 leaves each `visibilityValue` as it is, so this query does not disturb the marks
    // of a viewport update.
    tree_.GetIntersection(area, check, found_, /*step=*/0);
    return found_;
}

MapObjectData* QuadTreeObjectLayerData::FindObjectAtPosition(Vector3 pos) {
    const std::vector<ModelData*>& found = Query(Utils::RectAround(pos.XZ(), {0.2f, 0.2f}), kTouches);
    return found.empty() ? nullptr : found.front();
}

bool QuadTreeObjectLayerData::IsInViewRange(const MapObjectData& record, const Rect& viewport) {
    return Utils::RectOverlap(record.GetBounds(), viewport);
}

void QuadTreeObjectLayerData::SetObjectsActiveStateInRange(const Rect& area, CheckQuadTreeObjectVisibility check,
                                                           bool active) {
    if (area.IsEmpty()) return;
    for (ModelData* record : std::vector(Query(area, check))) {
        if (!record->IgnoreViewport()) SetObjectActive(*record, active, currentLOD());
    }
}

void QuadTreeObjectLayerData::OnAddObjectData(MapObjectData& record) {
    // The cast is valid because `IsAbleToAdd` accepts only `ModelData`.
    tree_.AddObject(static_cast<ModelData&>(record));
    // Sets the state without a callback, because `ModelLayer::AddObject` adds the object's view
    // only after the data has accepted the record.
    SetObjectActiveImpl(record, !isLoading && IsInViewRange(record, Map::Current().viewport()));
    SetObjectScale(record);
}

// Changes of position, rotation and scale all come here, because each of them can change the
// bounds that the queries test.
void QuadTreeObjectLayerData::UpdateQuadTreeIndex(MapObjectData& record) {
    tree_.RemoveObject(static_cast<ModelData&>(record));
    tree_.AddObject(static_cast<ModelData&>(record));
    // Must be the last step, because a listener may remove the record.
    SetObjectActive(record, IsInViewRange(record, Map::Current().viewport()), currentLOD());
}

}  // namespace Qelt::Map
