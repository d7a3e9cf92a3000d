#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Stores an outline and a circle. Draws nothing.
class DrawPolygon final : public Gizmo {
public:
    static void Describe(Fields& fields);

    float radius = 0;
    Vector3 center;
    /// `SetVertices` closes the outline: the last point is equal to the first.
    std::vector<Vector3> polygon;
    Color color = Color::Red();

    void SetVertices(std::span<const Vector3> vertices);
    /// The vertices are positions on the ground.
    void SetVertices(std::span<const Vector2> vertices);
    void SetCircle(Vector3 center, float radius);

private:
    void DrawGizmos(GizmoPen& /*pen*/) override {}
};

}  // namespace Qelt::Map
