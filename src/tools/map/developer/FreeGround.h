#pragma once

#include <optional>

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Returns a place near `wish` where a circle with this `radius` touches no city, resource spot, rail or obstacle, and
/// as few decorations as possible. Checks places up to 60 units away. Returns nothing if none of them is free, for
/// example in the sea.
std::optional<Vector3> FindFreeGround(Vector3 wish, float radius);

}  // namespace Qelt::Map
