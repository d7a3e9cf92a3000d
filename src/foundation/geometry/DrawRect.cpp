/*
 * Draws a rectangle's outline as four lines, or nothing if no rectangle is set.
 */
#include "foundation/geometry/DrawRect.h"

#include "engine/gizmos/GizmoPen.h"

REGISTER_TYPE(DrawRect);

void DrawRect::DrawRt(GizmoPen& pen, const Rectangle& outlined) {
    const std::array<Vector3, 4> corners = outlined.CalcVertices();
    // The modulo closes the outline by joining corner 3 to corner 0.
    for (size_t corner = 0; corner < corners.size(); ++corner)
        pen.Line(corners[corner], corners[(corner + 1) % corners.size()], Color::Blue());
}

void DrawRect::DrawGizmos(GizmoPen& pen) {
    if (rectangle) DrawRt(pen, *rectangle);
}
