#pragma once

#include "base/Describe.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Asset.h"

/// An authored motion: a route curve that warps time, and for each axis an offset along that route.
class TrackInfo : public Asset {
public:
    static void Describe(Fields& fields);

    TrackInfo() = default;
    /// Takes over the time and the move curves only.
    explicit TrackInfo(const TrackInfo& source);

    /// The curve with each key's value moved at random, by at most its entry of `frameOffset` either way. A list that
    /// has entries is padded with zeros to one for each key.
    static Curve AddRandomOffsetToKeyFrame(const Curve& curve, std::vector<float>& frameOffset);
    /// A new track whose move curves are varied once. The caller destroys it.
    Ref<TrackInfo> GetRandomTrack();

    /// Varies `curveWithOffset` anew from `curve`; nothing happens without offsets.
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

    /// The track's offset alone, without a way between two points.
    Vector3 Evaluate(float timePercent) { return Evaluate(timePercent, {}, {}); }
    /// With `randomOffset`, the axes that allow it are varied anew in every call.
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
    /// Without keys until the axis has been varied; `XMoveCurve` stands in meanwhile.
    Curve xMoveCurveWithOffset;
    /// Without keys until the axis has been varied; `YMoveCurve` stands in meanwhile.
    Curve yMoveCurveWithOffset;
    /// Without keys until the axis has been varied; `ZMoveCurve` stands in meanwhile.
    Curve zMoveCurveWithOffset;
    float TrackTime = 1;
};
