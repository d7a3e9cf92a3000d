/*
 * Draws one sprite at the object's position, in the plane of the screen. The angle in `turn_`
 * advances once per frame and is applied when painting, on top of the turn towards the forward
 * axis.
 */
#include "engine/particles/Billboard.h"

#include "engine/maths/MathsFields.h"
#include "engine/particles/Brush.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Billboard);

void Billboard::Describe(Fields& fields) {
    FacingRenderer::Describe(fields);
    fields.Field("sprite", &Billboard::sprite);
    fields.Field("color", &Billboard::color);
    fields.Field("size", &Billboard::size);
    fields.Field("pointsForward", &Billboard::pointsForward);
    fields.Field("spin", &Billboard::spin);
}

Bounds Billboard::WorldBounds() const { return {Owner().Position(), Vector3::One() * (size * UnitLength())}; }

void Billboard::LateInFrame() {
    // Wrapping keeps the angle small: 350 plus 20 becomes 10.
    if (spin != 0) turn_ = Maths::Repeat(turn_ + spin * FrameTime(), 360);
}

void Billboard::Paint(Brush& brush) const {
    const Matrix4& placement = Owner().LocalToWorld();
    const Brush::Axes axes = pointsForward ? brush.ScreenAlong(placement.columns[2].XYZ()) : brush.Screen();
    const float width = size * UnitLength();
    brush.DrawSprite(sprite, placement.Translation(), axes.Turned(turn_), {width, width}, color);
}
