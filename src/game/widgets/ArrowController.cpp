/*
 * Each frame, finds the point of the target's edge nearest to the origin, stretches the arrow to
 * that length and turns it along the line.
 */
#include "game/widgets/ArrowController.h"

#include "engine/maths/Maths.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

REGISTER_TYPE(ArrowController);

void ArrowController::Describe(Fields& fields) {
    fields.Field("target", &ArrowController::target);
    fields.Field("radius", &ArrowController::radius);
}

float ArrowController::GetAngleInY(float x, float y) {
    if (y == 0) return Maths::kPi / 2;
    // The arctangent covers only half a turn, so downward directions add pi: (1, -1) gives pi + pi
    // / 4, or 225 degrees.
    return (y > 0 ? 0 : Maths::kPi) - std::atan(x / y);
}

void ArrowController::SetArrowPosition() {
    if (!target) return;
    radius = target->LocalRect().width / 2;
    const Vector2 centre =
        target->AnchoredPosition() + target->Owner().Parent()->GetComponent<UiRect>()->AnchoredPosition();
    const Vector2 inwards = -centre.Normalized();
    const Vector2 edge = centre + inwards * radius;

    UiRect& arrow = *Owner().GetComponent<UiRect>();
    arrow.SetSize(1, Distance(arrow.AnchoredPosition(), edge));
    const float angle = inwards == Vector2() ? 0 : GetAngleInY(inwards.x, inwards.y);
    Owner().SetLocalEulerAngles({0, 0, angle * Maths::kRadiansToDegrees});
}
