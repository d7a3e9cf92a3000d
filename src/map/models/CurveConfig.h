#pragma once

#include "base/Describe.h"
#include "engine/maths/Curve.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

class CurveConfig : public Asset {
public:
    static void Describe(Fields& fields);

    Curve curve;

    float GetValue(float time) const { return curve.Evaluate(time); }

    /// Sets the start point and the steps with which `SetNodeCount` computes new keys.
    void SetInfo(float startTime, float startValue, float deltaTime, float deltaValue);
    /// Removes keys at the end or appends new ones. In an empty curve, the first new key is one step after the start.
    void SetNodeCount(int count);

private:
    float startTime_ = 0;
    float startValue_ = 1;
    float deltaTime_ = 10;
    float deltaValue_ = 1;
};

}  // namespace Qelt::Map
