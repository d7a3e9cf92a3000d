/*
 * Stores the outline and the circle; both versions of `SetVertices` end in the one for `Vector3`,
 * which closes the outline.
 */
#include "developer/gizmos/DrawPolygon.h"

#include "engine/maths/MathsFields.h"
#include "map/geometry/Boxes.h"

namespace Qelt::Map {

REGISTER_TYPE(DrawPolygon);

void DrawPolygon::Describe(Fields& fields) {
    fields.Field("radius", &DrawPolygon::radius);
    fields.Field("center", &DrawPolygon::center);
    fields.Field("polygon", &DrawPolygon::polygon);
    fields.Field("color", &DrawPolygon::color);
}

void DrawPolygon::SetVertices(std::span<const Vector3> vertices) {
    polygon = Utils::CalculateCopy(vertices);
    // The points A, B, C become A, B, C, A. An empty outline has no first point to repeat.
    if (!polygon.empty()) polygon.push_back(polygon.front());
}

void DrawPolygon::SetVertices(std::span<const Vector2> vertices) { SetVertices(Utils::ConvertToVector3List(vertices)); }

void DrawPolygon::SetCircle(Vector3 center, float radius) {
    this->center = center;
    this->radius = radius;
}

}  // namespace Qelt::Map
