/*
 * Stores an outline together with a cached bounding rectangle and two shape flags. Moving or
 * rotating vertices updates neither, so a caller can make several changes and then call
 * `CalculateBounds` once.
 */
#include "map/obstacles/OutlineData.h"

#include "base/FieldCodecs.h"
#include "engine/maths/MathsFields.h"
#include "map/geometry/Boxes.h"
#include "map/obstacles/Polygons.h"

namespace Qelt::Map {

void OutlineData::Describe(Fields& fields) {
    fields.Field("outline", &OutlineData::outline);
    fields.Field("bounds", &OutlineData::bounds);
    fields.Field("isSimplePolygon", &OutlineData::isSimplePolygon);
    fields.Field("isConvex", &OutlineData::isConvex);
}

OutlineData::OutlineData(std::span<const Vector3> vertices) : outline(vertices.begin(), vertices.end()) {
    CalculateBounds();
}

void OutlineData::CalculateBounds() {
    // An empty outline keeps the previous rectangle.
    if (!outline.empty()) bounds = Utils::CalculateRect(outline);
}

// The constructor calculates the clone's bounds from the vertices, so they are current even if
// those of the source are not. The flags have to be copied separately.
OutlineData OutlineData::Clone() const {
    OutlineData clone(outline);
    clone.isSimplePolygon = isSimplePolygon;
    clone.isConvex = isConvex;
    return clone;
}

void OutlineData::Rotate(float degree, Vector3 center) {
    const Quaternion turn = Quaternion::Euler(0, degree, 0);
    for (Vector3& vertex : outline) vertex = center + turn * (vertex - center);
}

void OutlineData::Clear() {
    *this = OutlineData();
    // Needed because a default-constructed outline has both flags set to true.
    isSimplePolygon = isConvex = false;
}

void OutlineData::SetVertexPos(int index, Vector3 pos) {
    if (Has(index)) outline[index] = pos;
}

int OutlineData::GetVertexIndex(Vector3 pos) const { return PolygonUtils::IndexOfPoint(outline, pos); }

}  // namespace Qelt::Map
