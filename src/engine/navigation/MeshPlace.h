#pragma once

#include <cstdint>
#include <optional>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class NavigationGround;

/// A point on the mesh of a ground. Without a ground it is nowhere.
struct MeshPlace {
    Ref<NavigationGround> ground;
    uint32_t polygon = 0;
    Vector3 point;
};
