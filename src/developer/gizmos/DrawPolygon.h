#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Keeps an outline and a circle for a developer to inspect.
class DrawPolygon final : public Gizmo {
public:
    static void Describe(Fields& fields);

    float radius = 0;
    Vector3 center;
    /// Closed: the first point comes again at the end.
    std::vector<Vector3> polygon;
    Color color = Color::Red();

    void SetVertices(std::span<const Vector3> vertices);
    /// Vertices on the ground.
    void SetVertices(std::span<const Vector2> vertices);
    void SetCircle(Vector3 center, float radius);

private:
    /// Empty by design.
    void DrawGizmos(GizmoPen& /*pen*/) override {}
};

}  // namespace Qelt::Map
