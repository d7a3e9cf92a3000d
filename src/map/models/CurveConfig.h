#pragma once

#include "base/Describe.h"
#include "engine/maths/Curve.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

/// A settings asset that is one curve.
class CurveConfig : public Asset {
public:
    static void Describe(Fields& fields);

    Curve curve;

    float GetValue(float time) const { return curve.Evaluate(time); }

    /// Where `SetNodeCount` begins, and how far apart it puts new keys.
    void SetInfo(float startTime, float startValue, float deltaTime, float deltaValue);
    /// Drops keys from the end, or adds some; the first of an empty curve lies one step after the start.
    void SetNodeCount(int count);

private:
    float startTime_ = 0;
    float startValue_ = 1;
    float deltaTime_ = 10;
    float deltaValue_ = 1;
};

}  // namespace Qelt::Map
