#pragma once

#include "engine/gizmos/GizmoPen.h"
#include "engine/graphics/assets/Mesh.h"
#include "engine/maths/Quaternion.h"

namespace Qelt::Map {

class CustomGizmos {
public:
    /// Draws a wire sphere, which looks the same however it is turned.
    static void DrawCircle(GizmoPen& pen, Vector3 center, float radius, Quaternion /*rotation*/, Color color) {
        pen.WireSphere(center, radius, color);
    }

    /// A closed line of 16 points round the origin, on the ground and of radius 1. Made once, and shared by all.
    static Ref<Mesh> CreateCircleMesh();
};

}  // namespace Qelt::Map
