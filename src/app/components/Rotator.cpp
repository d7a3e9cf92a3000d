/*
 * Turns an object a little in each frame, scaled by the frame time.
 */
#include "app/components/Rotator.h"

#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

namespace Wn3 {

REGISTER_TYPE(Rotator);

void Rotator::Describe(Fields& fields) {
    fields.Field("direction", &Rotator::direction);
    fields.Field("speed", &Rotator::speed);
}

void Rotator::EachFrame() {
    // At speed 90 and a frame of 0.02 seconds, the step is 1.8 degrees. Multiplying it on the
    // right applies it in the object's own axes, and normalizing stops rounding errors from adding
    // up.
    const Quaternion step = Quaternion::Euler(direction * (speed * Time::Delta()));
    Owner().SetLocalRotation((Owner().LocalRotation() * step).Normalized());
}

}  // namespace Wn3
