/*
 * Stores bounds as a pair of vectors and draws them as a wire box. Local bounds are transformed at
 * each draw, so the box follows its object.
 */
#include "developer/gizmos/DrawBounds.h"

#include "engine/gizmos/GizmoPen.h"
#include "engine/maths/MathsFields.h"
#include "map/geometry/Boxes.h"

/// Stored as [centre, size].
template <>
struct FieldCodec<Bounds> {
    static void Read(Bounds& value, const Json& json, FieldReader& reader) {
        std::vector<Vector3> parts;
        FieldCodec<std::vector<Vector3>>::Read(parts, json, reader);
        // Checked before `value` is assigned, so a list of the wrong length leaves the old bounds
        // unchanged.
        if (parts.size() != 2) throw JsonTypeError("bounds are a centre and a size");
        value = {parts[0], parts[1]};
    }
    static Json Write(const Bounds& value) { return ToJson(std::vector{value.center, value.size}); }
};

namespace Qelt::Map {

REGISTER_TYPE(DrawBounds);

void DrawBounds::Describe(Fields& fields) {
    fields.Field("bounds", &DrawBounds::bounds);
    fields.Field("color", &DrawBounds::color);
    fields.Field("worldSpace", &DrawBounds::worldSpace);
}

void DrawBounds::DrawGizmos(GizmoPen& pen) {
    pen.WireBox(worldSpace ? bounds : Utils::TransformBounds(bounds, Owner()), color);
}

}  // namespace Qelt::Map
