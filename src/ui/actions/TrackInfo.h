#pragma once

#include "base/Describe.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Asset.h"

/// A motion between two points, stored as an asset. `RouteCurve` maps the time to the progress on the straight line
/// between the points. For each axis, a move curve maps this progress to an offset from the line.
class TrackInfo : public Asset {
public:
    static void Describe(Fields& fields);

    TrackInfo() = default;
    /// Copies only the track time and the move curves.
    explicit TrackInfo(const TrackInfo& source);

    /// Returns a copy of the curve with random changes: the value of key `i` changes by at most `frameOffset[i]`.
    /// Appends zeros if `frameOffset` is too short. Changes nothing if `frameOffset` is empty.
    static Curve AddRandomOffsetToKeyFrame(const Curve& curve, std::vector<float>& frameOffset);
    /// Creates a track with the same curves, but with random offsets in the move curves. The caller must destroy the
    /// new track.
    Ref<TrackInfo> GetRandomTrack();

    /// Sets `curveWithOffset` to `curve` with new random offsets. Does nothing if `frameOffset` is empty.
    static void UpdateMoveCurveWithOffset(const Curve& curve, Curve& curveWithOffset, std::vector<float>& frameOffset);
    void UpdateXMoveCurveWithOffset() {
        UpdateMoveCurveWithOffset(XMoveCurve, xMoveCurveWithOffset, frameRandomOffsetX);
    }
    void UpdateYMoveCurveWithOffset() {
        UpdateMoveCurveWithOffset(YMoveCurve, yMoveCurveWithOffset, frameRandomOffsetY);
    }
    void UpdateZMoveCurveWithOffset() {
        UpdateMoveCurveWithOffset(ZMoveCurve, zMoveCurveWithOffset, frameRandomOffsetZ);
    }
    void UpdateMoveCurvesWithOffset();

    /// Returns only the offset from the straight line.
    Vector3 Evaluate(float timePercent) { return Evaluate(timePercent, {}, {}); }
    /// Returns the position between `start` and `end`, plus the offset. With `randomOffset`, each call uses new random
    /// offsets on the axes for which `randomOffsetX`, `randomOffsetY` or `randomOffsetZ` is true.
    Vector3 Evaluate(float timePercent, Vector3 start, Vector3 end, bool randomOffset = false);

    Curve RouteCurve = Curve::EaseInOut(0, 0, 1, 1);
    Curve XMoveCurve = Curve::EaseInOut(0, 0, 1, 0);
    Curve YMoveCurve = XMoveCurve;
    Curve ZMoveCurve = XMoveCurve;
    bool randomOffsetX = false;
    bool randomOffsetY = false;
    bool randomOffsetZ = false;
    std::vector<float> frameRandomOffsetX;
    std::vector<float> frameRandomOffsetY;
    std::vector<float> frameRandomOffsetZ;
    // The following three curves are the move curves with the latest random offsets. A curve is empty until random
    // offsets are added to it.

    Curve xMoveCurveWithOffset;
    Curve yMoveCurveWithOffset;
    Curve zMoveCurveWithOffset;
    float TrackTime = 1;
};
