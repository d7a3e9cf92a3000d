#pragma once

#include "map/layers/objects/MapObjectLayerData.h"
#include "map/layers/railway/RailObjectData.h"

namespace Qelt::Map {

/// Straight rails from a common centre at equal angles. The first rail points towards -x.
struct RailInfo {
    float railWidth = 0;
    int railCount = 0;
    /// The length of one segment.
    float railPrefabLength = 0;
    float railTotalLength = 0;
    Vector3 railwayCenter;
    /// If true, the position of a segment is its middle. Otherwise the position is the inner end of the segment.
    bool railAlignCenter = false;
};

/// The records of the railway layer. Each rail has a slot for each of its segments. Segments in a circle around the
/// viewport are visible. The first segment of each rail and the tunnels from the map file are also visible outside this
/// circle.
class RailwayLayerData final : public MapObjectLayerData {
public:
    /// A part of a rail between two distances from the centre.
    struct Stretch {
        float start = 0;
        float end = 0;
    };

    /// With a `scaleConfig`, the rails become wider as the camera rises. Throws if there are too many segments.
    RailwayLayerData(LayerSetup setup, ModelLODGroupManager groupManager, Ref<KeepScaleConfig> scaleConfig,
                     const RailInfo& info);

    /// Later changes do not affect `lines_` and `slots_`, which the constructor computes.
    RailInfo railInfo;

    float GetRailAngle(int railIndex) const;
    Quaternion GetRailRotation(int railIndex) const { return Quaternion::Euler(0, GetRailAngle(railIndex), 0); }
    int GetRailSegmentIndex(Vector3 worldPos, float railPrefabLength) const;
    int CalculateRailSegmentIndex(Vector3 pos) const { return GetRailSegmentIndex(pos, railInfo.railPrefabLength); }
    Placement GetRotationAndPosition(int railIndex, int railSegmentIdx, float railPrefabLength) const;
    /// Returns the placement of the segment at the same distance from the centre as `worldPos`.
    Placement GetRotationAndPosition(int railIndex, Vector3 worldPos, float railPrefabLength) const;
    /// Returns the part of a rail inside a circle on the ground.
    std::optional<Stretch> GetCircleLineSegmentIntersection(Vector2 center, float radius, int railIndex) const;

    /// Returns the segments of a rail, with null for each missing segment. Returns nothing if there is no such rail.
    std::span<RailObjectData* const> GetRailObjects(int railIndex) const;

    // The following two functions do nothing if there is no slot for the object's rail and segment.

    void InsertRail(RailObjectData& data);
    void RemoveRail(const RailObjectData& data);

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    static bool IsInViewRange(const MapObjectData& data, const Rect& viewport);
    MapObjectData* FindObjectAtPosition(Vector3 pos) override;

private:
    struct LineSegment {
        Vector2 start;
        Vector2 dir;
    };

    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override;
    /// Returns null if there is no such slot.
    RailObjectData** SlotOf(const RailObjectData& data);
    void MarkSegments(int railIndex, Stretch stretch);
    void SwitchMarkedSegments();

    std::vector<LineSegment> lines_;
    int slotsPerRail_;
    /// The slots of the first rail, then the slots of the next rail, and so on.
    std::vector<RailObjectData*> slots_;
    std::vector<RailObjectData*> tunnels_;
    /// The segments that must be visible after the current update. Their `visibilityValue` is 1 during the update.
    std::vector<RailObjectData*> marked_;
    bool showsTunnels_ = false;
    Rect lastViewport_;
};

}  // namespace Qelt::Map
