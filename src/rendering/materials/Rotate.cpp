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
    // Whole turns are dropped, or after some hours a float would be too coarse for one frame's step.
    angle.y = std::fmod(angle.y + Time::Delta() * kSpinDegreesPerSecond, 360.0f);
    Owner().SetEulerAngles(angle);
}
