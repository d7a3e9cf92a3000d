#include "rendering/materials/Rotate.h"

#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Rotate);

namespace {

constexpr float kSpinDegreesPerSecond = 100;

}  // namespace

void Rotate::Describe(Fields& fields) { fields.Field("angle", &Rotate::angle); }

void Rotate::FirstFrame() { angle = Owner().EulerAngles(); }

void Rotate::EachFrame() {
    // Limits the angle to 360 degrees, because a large float would become too inexact for the small steps.
    angle.y = std::fmod(angle.y + Time::Delta() * kSpinDegreesPerSecond, 360.0f);
    Owner().SetEulerAngles(angle);
}
