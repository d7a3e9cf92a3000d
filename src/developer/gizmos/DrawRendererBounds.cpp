/*
 * Draws the box of the owner's renderer in blue and, if `calculateBounds` is set, a calculated box
 * in white.
 */
#include "developer/gizmos/DrawRendererBounds.h"

#include "engine/gizmos/GizmoPen.h"
#include "engine/graphics/Renderer.h"
#include "map/models/GameObjectBoundsCalculator.h"

namespace Qelt::Map {

REGISTER_TYPE(DrawRendererBounds);

void DrawRendererBounds::Describe(Fields& fields) {
    fields.Field("calculateBounds", &DrawRendererBounds::calculateBounds);
}

void DrawRendererBounds::CalculateBounds() {
    if (calculateBounds) wholeBounds = GameObjectBoundsCalculator::CalculateBounds(Owner(), /*resetTransform=*/false);
}

void DrawRendererBounds::DrawGizmos(GizmoPen& pen) {
    if (const auto renderer = Owner().GetComponent<Renderer>()) pen.WireBox(renderer->WorldBounds(), Color::Blue());
    if (!calculateBounds) return;
    // Calculated again at each draw; otherwise the white box would stay behind when the object
    // changes.
    CalculateBounds();
    pen.WireBox(wholeBounds, Color::White());
}

}  // namespace Qelt::Map
