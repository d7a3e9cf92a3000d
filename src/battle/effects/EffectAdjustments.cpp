/*
 * Adjusts the size of an effect and offsets its start and target points. Scaling multiplies the
 * listed objects and stores the factor, so that a later reset can divide by it. The offsets are
 * random points in rectangles from the effect's settings, turned by the rotation that the caller
 * passes.
 */
#include "battle/effects/EffectAdjustments.h"

#include "battle/effects/TSEffect1.h"
#include "engine/graphics/Projector.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

namespace {

Vector3 RandomOffsetIn(const Rect& area, Quaternion rotation) {
    if (area == Rect()) return {};
    // The point is chosen in the x-y plane, with z at 0, and then rotated.
    return rotation * Vector3{Random::Range(area.x, area.XMax()), Random::Range(area.y, area.YMax())};
}

}  // namespace

void TSEffectScale::EnableScale(float scale) {
    // A scale of 0 must not be stored, because `ResetScale` would then divide by 0.
    if (!MayScale() || scale == scaleRatio_ || scale == 1 || scale == 0) return;
    scaleRatio_ = scale;
    ScaleAll(true);
}

void TSEffectScale::ResetScale() {
    if (!MayScale() || scaleRatio_ == 1) return;
    // Divides before the ratio is set to 1, since `ScaleObjects` reads the ratio. A size of 4
    // scaled by 1.5 becomes 6, and 6 / 1.5 gives 4 again.
    ScaleAll(false);
    scaleRatio_ = 1;
}

void TSEffectScale::ScaleObjects(SceneObject& object, bool up) const {
    const auto scaled = [&](auto size) { return up ? size * scaleRatio_ : size / scaleRatio_; };
    if (const Ref<Projector> projector = object.GetComponent<Projector>()) {
        // An object with a projector is resized only through its projection, and its own scale is
        // left alone.
        projector->orthographicSize = scaled(projector->orthographicSize);
    } else {
        object.SetLocalScale(scaled(object.LocalScale()));
    }
}

bool TSEffectScale::MayScale() const {
    return Effect().scale_type != EffectScaleTypeEnum::NONE && !Effect().scale_tran_list.empty();
}

void TSEffectScale::ScaleAll(bool up) const {
    for (const Ref<SceneObject>& object : Effect().scale_tran_list) {
        if (object) ScaleObjects(*object, up);
    }
}

Vector3 TSEffectBirthAndTargetPointRandomOffset::GetBirthOffsetPos(Quaternion rotation) const {
    return RandomOffsetIn(Effect().birthOffsetRect, rotation);
}

Vector3 TSEffectBirthAndTargetPointRandomOffset::GetTargetOffsetPos(Quaternion rotation) const {
    return RandomOffsetIn(Effect().targetOffsetRect, rotation);
}

void TSEffectBirthAndTargetPointRandomOffset::StartPosRandomOffset(SceneObject& object) const {
    const Vector3 offset = GetBirthOffsetPos(object.Rotation());
    if (offset != Vector3()) object.SetLocalPosition(object.LocalPosition() + offset);
}

}  // namespace Game::Effect
