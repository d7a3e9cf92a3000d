/*
 * Keeps the rail segments in a table of slots and decides which of them are visible. The
 * constructor fixes the line of each rail and the size of the table; adding and removing records
 * fills and clears the slots. `UpdateViewport` puts a circle around the viewport, cuts it with
 * each line, marks the segments in the resulting stretch and then switches only those whose state
 * differs. The marks live in `visibilityValue` and `marked_` and are cleared before an update
 * ends.
 */
#include "map/layers/railway/RailwayLayerData.h"

#include "base/SetIfNew.h"
#include "map/geometry/Intersections.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

// Rounds up, so that a remainder gets its own slot: a rail of 100 with segments of 30 has 4 slots.
// Without a positive length there are no slots. The limit is tested in floating point before the
// conversion to `int`, and it counts at least one slot per rail, so a huge rail count is rejected
// even if the rails have no slots.
int CheckedSlotsPerRail(const RailInfo& info) {
    const bool hasLength = info.railTotalLength > 0 && info.railPrefabLength > 0;
    const float slots = hasLength ? std::ceil(info.railTotalLength / info.railPrefabLength) : 0;
    if (std::max(slots, 1.0f) * std::max(info.railCount, 1) > MapDef::kMaxGridCells)
        throw std::runtime_error("its rails have too many segments");
    return static_cast<int>(slots);
}

/// Returns null for a tunnel, and for a record that is not a `RailObjectData`.
RailObjectData* AsRailSegment(MapObjectData& record) {
    auto* const rail = dynamic_cast<RailObjectData*>(&record);
    return rail && rail->type() != RailObjectType::Tunnel ? rail : nullptr;
}

}  // namespace

RailwayLayerData::RailwayLayerData(LayerSetup setup, ModelLODGroupManager groupManager,
                                   Ref<KeepScaleConfig> scaleConfig, const RailInfo& info)
    : MapObjectLayerData(std::move(setup), std::move(groupManager), {scaleConfig}),
      railInfo(info),
      slotsPerRail_(CheckedSlotsPerRail(info)) {
    for (int rail = 0; rail < info.railCount; ++rail)
        lines_.push_back({info.railwayCenter.XZ(), (GetRailRotation(rail) * Vector3::Right()).XZ()});
    // Uses the number of lines and not `railCount`, so a negative count gives an empty table.
    slots_.resize(lines_.size() * slotsPerRail_);
}

float RailwayLayerData::GetRailAngle(int railIndex) const {
    // Four rails get the angles 180, 270, 360 and 450, so the result can exceed a full turn. The
    // lower limit of 1 avoids a division by zero.
    return 360.0f / std::max(railInfo.railCount, 1) * railIndex + 180;
}

int RailwayLayerData::GetRailSegmentIndex(Vector3 worldPos, float railPrefabLength) const {
    // The height is ignored. An offset of 30 in x and 40 in z is a distance of 50, which lies in
    // segment 2 if the segments are 20 long.
    const Vector3 offset = worldPos - railInfo.railwayCenter;
    return Maths::TruncateToInt(
        static_cast<float>(std::floor(std::hypot<double>(offset.x, offset.z) / railPrefabLength)));
}

Placement RailwayLayerData::GetRotationAndPosition(int railIndex, int railSegmentIdx, float railPrefabLength) const {
    const Quaternion rotation = GetRailRotation(railIndex);
    // With a length of 20, segment 2 is placed at distance 40, or at 50 if positions are segment
    // middles.
    const float out = (railSegmentIdx + (railInfo.railAlignCenter ? 0.5f : 0)) * railPrefabLength;
    return {railInfo.railwayCenter + rotation * Vector3{out, 0, 0}, rotation};
}

Placement RailwayLayerData::GetRotationAndPosition(int railIndex, Vector3 worldPos, float railPrefabLength) const {
    return GetRotationAndPosition(railIndex, GetRailSegmentIndex(worldPos, railPrefabLength), railPrefabLength);
}

std::optional<RailwayLayerData::Stretch> RailwayLayerData::GetCircleLineSegmentIntersection(Vector2 center,
                                                                                            float radius,
                                                                                            int railIndex) const {
    const LineSegment& line = lines_.at(railIndex);
    // `dir` has length 1, so the dot product is the distance along the rail. For a circle of
    // radius 5 whose centre is 30 along the rail and 4 beside it, half the chord is 3 and the
    // stretch is 27 to 33. The stretch is then cut to the ends of the rail.
    const float along = Dot(center - line.start, line.dir);
    const float aside = (center - line.start - line.dir * along).Length();
    // Written as a negation so that NaN also gives no intersection, and the root below gets no
    // negative number.
    if (!(aside <= radius)) return std::nullopt;
    const float halfChord = std::sqrt(radius * radius - aside * aside);
    const float length = railInfo.railTotalLength;
    if (along + halfChord < 0 || along - halfChord > length) return std::nullopt;
    return Stretch{std::max(along - halfChord, 0.0f), std::min(along + halfChord, length)};
}

std::span<RailObjectData* const> RailwayLayerData::GetRailObjects(int railIndex) const {
    if (railIndex < 0 || railIndex >= std::ssize(lines_)) return {};
    return std::span(slots_).subspan(railIndex * slotsPerRail_, slotsPerRail_);
}

RailObjectData** RailwayLayerData::SlotOf(const RailObjectData& data) {
    // An unknown rail has an empty span, so this one test covers both indices. Without it, a
    // segment index that is too large would reach into the slots of the next rail.
    if (data.segmentIndex() < 0 || data.segmentIndex() >= std::ssize(GetRailObjects(data.railIndex()))) return nullptr;
    return &slots_[data.railIndex() * slotsPerRail_ + data.segmentIndex()];
}

void RailwayLayerData::InsertRail(RailObjectData& data) {
    if (RailObjectData** slot = SlotOf(data)) *slot = &data;
}

void RailwayLayerData::RemoveRail(const RailObjectData& data) {
    // A later segment may have taken the same slot in `InsertRail`. The comparison keeps that
    // segment in place when the earlier one is removed.
    if (RailObjectData** slot = SlotOf(data); slot && *slot == &data) *slot = nullptr;
}

void RailwayLayerData::OnAddObjectData(MapObjectData& record) {
    if (RailObjectData* segment = AsRailSegment(record)) {
        // Older files have no segment index. Compute the index from a point inside the segment, because the segment's
        // position is on the border between two slots.
        if (isLoading && segment->segmentIndex() == RailObjectData::kNoSegment) {
            segment->SetSegmentIndex(
                CalculateRailSegmentIndex(record.GetPosition() + record.GetRotation() * Vector3::Right()));
        }
        InsertRail(*segment);
    } else if (auto* tunnel = dynamic_cast<RailObjectData*>(&record)) {
        tunnels_.push_back(tunnel);
    }
    // During loading every object starts inactive, and `UpdateViewport` shows it later. An object
    // added afterwards is shown at once if its bounds overlap the viewport.
    SetObjectActiveImpl(record, !isLoading && IsInViewRange(record, Map::Current().viewport()));
    SetObjectScale(record);
}

void RailwayLayerData::OnRemoveObjectData(MapObjectData& record) {
    if (const RailObjectData* segment = AsRailSegment(record)) return RemoveRail(*segment);
    std::erase(tunnels_, &record);
}

bool RailwayLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    // Runs on the first update only. The loop uses a copy, so it stays valid even if `tunnels_`
    // changes during the calls.
    if (!std::exchange(showsTunnels_, true)) {
        for (RailObjectData* tunnel : std::vector(tunnels_)) SetObjectActive(*tunnel, true, currentLOD());
    }
    const bool lodChanged = SetZoomIfChanged(newZoom);
    // The zoom is already stored here, so an LOD change is reported even if the viewport is the
    // same. The test for empty slots also protects `MarkSegments`, whose clamps need at least one
    // slot per rail.
    if (!SetIfNew(lastViewport_, newViewport) || slots_.empty()) return lodChanged;

    // Half the diagonal, so the circle contains the corners of the viewport: a size of 60 by 80
    // gives a radius of 50.
    const float radius = newViewport.Size().Length() / 2;
    for (int rail = 0; rail < std::ssize(lines_); ++rail) {
        if (const auto stretch = GetCircleLineSegmentIntersection(newViewport.Center(), radius, rail))
            MarkSegments(rail, *stretch);
        // The first segment is always visible, because it may be the leader that shows the whole rail.
        MarkSegments(rail, {0, 0});
    }
    SwitchMarkedSegments();
    return lodChanged;
}

void RailwayLayerData::MarkSegments(int railIndex, Stretch stretch) {
    const std::span<RailObjectData* const> slots = GetRailObjects(railIndex);
    // With segments 20 long, the stretch from 27 to 33 gives slots 1 to 2. Rounding the end up
    // usually adds one slot beyond the stretch. The clamps keep both indices inside the rail.
    const int first = std::clamp(Maths::FloorToInt(stretch.start / railInfo.railPrefabLength), 0, slotsPerRail_ - 1);
    const int last = std::clamp(Maths::CeilToInt(stretch.end / railInfo.railPrefabLength), 0, slotsPerRail_ - 1);
    for (int slot = first; slot <= last; ++slot) {
        // A segment that is already marked is not added again, for example the first one when the
        // circle also covers it.
        if (slots[slot] && SetIfNew(slots[slot]->visibilityValue, 1)) marked_.push_back(slots[slot]);
    }
}

void RailwayLayerData::SwitchMarkedSegments() {
    // The segments to hide are collected before any is switched, because switching could change
    // `visibleObjects()` during the loop. This must also happen before the marks are reset below,
    // since a value of 0 means that the segment was not marked.
    std::vector<RailObjectData*> leaving;
    for (const auto& [id, record] : visibleObjects()) {
        RailObjectData* const segment = AsRailSegment(*record);
        if (segment && segment->visibilityValue == 0) leaving.push_back(segment);
    }
    const std::vector<RailObjectData*> marked = std::exchange(marked_, {});
    for (RailObjectData* segment : marked) segment->visibilityValue = 0;
    for (RailObjectData* segment : leaving) SetObjectActive(*segment, false, currentLOD());
    for (RailObjectData* segment : marked) {
        if (segment->IsObjActive()) continue;
        // The camera's height may have changed while the segment was hidden.
        SetObjectScale(*segment);
        SetObjectActive(*segment, true, currentLOD());
    }
}

bool RailwayLayerData::IsInViewRange(const MapObjectData& data, const Rect& viewport) {
    return Utils::RectOverlap(data.GetBounds(), viewport);
}

MapObjectData* RailwayLayerData::FindObjectAtPosition(Vector3 pos) { return FindObjectAtExactSamePosition(pos); }

}  // namespace Qelt::Map
