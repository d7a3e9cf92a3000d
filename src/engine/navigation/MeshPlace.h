#pragma once

#include <cstdint>
#include <memory>

#include "engine/maths/Vector3.h"

class NavigationMesh;

/// A point of a navigation mesh, and the polygon that holds it.
struct PolygonPoint {
    uint32_t polygon = 0;
    Vector3 point;
};

/// A point on the mesh of a ground. It is nowhere once that mesh has gone.
struct MeshPlace {
    std::weak_ptr<NavigationMesh> mesh;
    PolygonPoint at;
};
