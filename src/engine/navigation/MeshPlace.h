#pragma once

#include <cstdint>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class NavigationGround;

/// A point of a navigation mesh, and the polygon that holds it.
struct PolygonPoint {
    uint32_t polygon = 0;
    Vector3 point;
};

/// A point on the mesh of a ground. Without a ground it is nowhere.
struct MeshPlace {
    Ref<NavigationGround> ground;
    PolygonPoint at;
};
