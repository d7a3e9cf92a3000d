/*
 * Computes positions along a motion track and varies its shape at random. Time first goes through
 * `RouteCurve`, and the resulting progress drives both the straight line and the offset curve of
 * each axis. Random changes are made to copies of the move curves, so the original curves stay
 * intact. A varied copy is either kept in this track for `Evaluate` or put into a new track by
 * `GetRandomTrack`.
 */
#include "ui/actions/TrackInfo.h"

#include "engine/maths/MathsFields.h"
#include "engine/maths/Random.h"
#include "engine/object/ObjectType.h"

REGISTER_TYPE(TrackInfo);

void TrackInfo::Describe(Fields& fields) {
    fields.Field("RouteCurve", &TrackInfo::RouteCurve);
    fields.Field("XMoveCurve", &TrackInfo::XMoveCurve);
    fields.Field("YMoveCurve", &TrackInfo::YMoveCurve);
    fields.Field("ZMoveCurve", &TrackInfo::ZMoveCurve);
    fields.Field("randomOffsetX", &TrackInfo::randomOffsetX);
    fields.Field("randomOffsetY", &TrackInfo::randomOffsetY);
    fields.Field("randomOffsetZ", &TrackInfo::randomOffsetZ);
    fields.Field("frameRandomOffsetX", &TrackInfo::frameRandomOffsetX);
    fields.Field("frameRandomOffsetY", &TrackInfo::frameRandomOffsetY);
    fields.Field("frameRandomOffsetZ", &TrackInfo::frameRandomOffsetZ);
    fields.Field("TrackTime", &TrackInfo::TrackTime);
}

// `RouteCurve`, the random settings and the varied curves keep their defaults in the copy.
TrackInfo::TrackInfo(const TrackInfo& source)
    : Asset(),
      XMoveCurve(source.XMoveCurve),
      YMoveCurve(source.YMoveCurve),
      ZMoveCurve(source.ZMoveCurve),
      TrackTime(source.TrackTime) {}

Curve TrackInfo::AddRandomOffsetToKeyFrame(const Curve& curve, std::vector<float>& frameOffset) {
    Curve varied = curve;
    if (frameOffset.empty()) return varied;
    // Changes the caller's list, so that the loop can index it by key. With 5 keys and 2 offsets,
    // three zeros are added and the last three keys keep their values. Surplus offsets are
    // ignored.
    if (frameOffset.size() < curve.keys.size()) frameOffset.resize(curve.keys.size());
    for (size_t key = 0; key < curve.keys.size(); ++key) {
        // A key with value 0.5 and offset 0.2 ends up between 0.3 and 0.7.
        varied.keys[key].value += Random::Range(-frameOffset[key], frameOffset[key]);
    }
    return varied;
}

// Varies each axis that has frame offsets, whatever its `randomOffsetX`, `randomOffsetY` or
// `randomOffsetZ` says. The new track has no frame offsets itself.
Ref<TrackInfo> TrackInfo::GetRandomTrack() {
    const auto track = Asset::Create<TrackInfo>();
    track->RouteCurve = RouteCurve;
    track->TrackTime = TrackTime;
    track->XMoveCurve = AddRandomOffsetToKeyFrame(XMoveCurve, frameRandomOffsetX);
    track->YMoveCurve = AddRandomOffsetToKeyFrame(YMoveCurve, frameRandomOffsetY);
    track->ZMoveCurve = AddRandomOffsetToKeyFrame(ZMoveCurve, frameRandomOffsetZ);
    return track;
}

void TrackInfo::UpdateMoveCurveWithOffset(const Curve& curve, Curve& curveWithOffset, std::vector<float>& frameOffset) {
    // Starts from the plain curve each time, so repeated calls do not add up their offsets.
    if (!frameOffset.empty()) curveWithOffset = AddRandomOffsetToKeyFrame(curve, frameOffset);
}

void TrackInfo::UpdateMoveCurvesWithOffset() {
    UpdateXMoveCurveWithOffset();
    UpdateYMoveCurveWithOffset();
    UpdateZMoveCurveWithOffset();
}

Vector3 TrackInfo::Evaluate(float timePercent, Vector3 start, Vector3 end, bool randomOffset) {
    if (randomOffset) UpdateMoveCurvesWithOffset();
    // The second clamp stops a curve that overshoots: a value of 1.1 counts as 1, so the line part
    // does not pass `end`.
    const float route = Maths::Clamp01(RouteCurve.Evaluate(Maths::Clamp01(timePercent)));
    const auto offset = [&](const Curve& plain, const Curve& varied, bool mayVary) {
        // Falls back to the plain curve because an axis without frame offsets may have no varied
        // curve.
        return (randomOffset && mayVary && !varied.keys.empty() ? varied : plain).Evaluate(route);
    };
    // The offsets are read at `route`, not at the time. From x 0 to 10 with a route of 0.5 and an
    // offset of 2, x is 7.
    return Lerp(start, end, route) + Vector3{offset(XMoveCurve, xMoveCurveWithOffset, randomOffsetX),
                                             offset(YMoveCurve, yMoveCurveWithOffset, randomOffsetY),
                                             offset(ZMoveCurve, zMoveCurveWithOffset, randomOffsetZ)};
}
