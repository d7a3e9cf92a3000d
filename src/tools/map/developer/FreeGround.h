#pragma once

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// The place nearest to `wish` where a circle touches neither city, resource spot, track nor plant, and no obstacle; or
/// else `wish`.
Vector3 FindFreeGround(Vector3 wish, float radius);

}  // namespace Qelt::Map
