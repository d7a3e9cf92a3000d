/*
 * Holds a curve as an asset and changes its number of keys, where each new key follows the
 * previous one by a fixed step in time and value.
 */
#include "map/models/CurveConfig.h"

#include "engine/maths/MathsFields.h"
#include "engine/object/ObjectType.h"

namespace Qelt::Map {

REGISTER_TYPE(CurveConfig);

void CurveConfig::Describe(Fields& fields) {
    fields.Field("mStartTime", &CurveConfig::startTime_);
    fields.Field("mStartValue", &CurveConfig::startValue_);
    fields.Field("mDeltaTime", &CurveConfig::deltaTime_);
    fields.Field("mDeltaValue", &CurveConfig::deltaValue_);
    fields.Field("curve", &CurveConfig::curve);
}

void CurveConfig::SetInfo(float startTime, float startValue, float deltaTime, float deltaValue) {
    startTime_ = startTime;
    startValue_ = startValue;
    deltaTime_ = deltaTime;
    deltaValue_ = deltaValue;
}

void CurveConfig::SetNodeCount(int count) {
    // With the default values, an empty curve that grows to two keys gets (10, 2) and (20, 3).
    while (std::ssize(curve.keys) < count) {
        const CurveKey last = curve.keys.empty() ? CurveKey{startTime_, startValue_} : curve.keys.back();
        curve.keys.push_back({last.time + deltaTime_, last.value + deltaValue_});
    }
    // The curve has at least `count` keys by now, so this only removes keys. A negative count
    // empties the curve.
    curve.keys.resize(std::max(count, 0));
}

}  // namespace Qelt::Map
