#pragma once

#include "map/layers/objects/MapObjectLayerData.h"
#include "map/layers/railway/RailObjectData.h"
#include "map/models/KeepScaleUpdater.h"

namespace Qelt::Map {

/// Straight rails that leave one centre at equal angles, the first towards -x.
struct RailInfo {
    float railWidth = 0;
    int railCount = 0;
    /// The length of one segment.
    float railPrefabLength = 0;
    float railTotalLength = 0;
    Vector3 railwayCenter;
    /// Whether a segment is placed by its middle and not by its inner end.
    bool railAlignCenter = false;
};

/// Keeps each segment in a slot of its rail, and shows those under a circle around the viewport. A rail's first
/// segment is always shown, and so are the tunnels.
class RailwayLayerData final : public MapObjectLayerData {
public:
    /// A part of a rail, by its distances from the centre.
    struct Stretch {
        float start = 0;
        float end = 0;
    };

    /// With a `scaleConfig`, what it shows is widened by the camera's height. Throws for too many slots.
    RailwayLayerData(LayerSetup setup, ModelLODGroupManager groupManager, Ref<KeepScaleConfig> scaleConfig,
                     const RailInfo& info);

    /// The slots and the rails' lines stay as they were made.
    RailInfo railInfo;

    float GetRailAngle(int railIndex) const;
    Quaternion GetRailRotation(int railIndex) const { return Quaternion::Euler(0, GetRailAngle(railIndex), 0); }
    int GetRailSegmentIndex(Vector3 worldPos, float railPrefabLength) const;
    int CalculateRailSegmentIndex(Vector3 pos) const { return GetRailSegmentIndex(pos, railInfo.railPrefabLength); }
    Placement GetRotationAndPosition(int railIndex, int railSegmentIdx, float railPrefabLength) const;
    /// The placement of the segment that is as far out as the position.
    Placement GetRotationAndPosition(int railIndex, Vector3 worldPos, float railPrefabLength) const;
    /// The part of a rail that lies in a circle on the ground.
    std::optional<Stretch> GetCircleLineSegmentIntersection(Vector2 center, float radius, int railIndex) const;

    /// By segment, null where there is none. Empty for an unknown rail.
    std::span<RailObjectData* const> GetRailObjects(int railIndex) const;
    // A rail object whose indices name no slot is ignored.
    void InsertRail(RailObjectData& data);
    void RemoveRail(const RailObjectData& data);

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    static bool IsInViewRange(const MapObjectData& data, const Rect& viewport);
    MapObjectData* FindObjectAtPosition(Vector3 pos) override;

    using MapObjectLayerData::SetObjectScale;
    /// Scales by the present factor, if there is one.
    void SetObjectScale(MapObjectData& data);
    /// Scales across the rail alone.
    void SetScale(MapObjectData& data, float scale) { Rescale(data, {1, 1, scale}); }
    /// Scales all records that are shown.
    void UpdateScale();

private:
    struct LineSegment {
        Vector2 start;
        Vector2 dir;
    };

    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override;
    /// Null if there is no such slot.
    RailObjectData** SlotOf(const RailObjectData& data);
    void MarkSegments(int railIndex, Stretch stretch);
    void SwitchMarkedSegments();

    std::vector<LineSegment> lines_;
    int slotsPerRail_;
    /// Segment by segment, rail after rail.
    std::vector<RailObjectData*> slots_;
    std::vector<RailObjectData*> tunnels_;
    /// The segments that the update under way wants shown. Their `visibilityValue` is 1 meanwhile.
    std::vector<RailObjectData*> marked_;
    std::vector<RailObjectData*> leaving_;
    KeepScaleUpdater scaleUpdater_;
    bool showsTunnels_ = false;
    Rect lastViewport_;
};

}  // namespace Qelt::Map
