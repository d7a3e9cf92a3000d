#pragma once

#include "engine/gizmos/GizmoPen.h"
#include "engine/graphics/assets/Mesh.h"
#include "engine/maths/Quaternion.h"

namespace Qelt::Map {

class CustomGizmos {
public:
    /// Draws a wire sphere, so `rotation` has no effect.
    static void DrawCircle(GizmoPen& pen, Vector3 center, float radius, Quaternion /*rotation*/, Color color) {
        pen.WireSphere(center, radius, color);
    }

    /// Returns a circle of 16 lines on the ground, with radius 1 around the origin. All callers share this mesh.
    static Ref<Mesh> CreateCircleMesh();
};

}  // namespace Qelt::Map
