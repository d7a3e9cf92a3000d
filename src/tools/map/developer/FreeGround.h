#pragma once

#include <optional>

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Returns a place near `wish` where a circle with this `radius` touches no city, resource spot, rail or obstacle, and
/// as few plants as possible. Returns nothing if there is no such place within 60 m, for example in the sea.
std::optional<Vector3> FindFreeGround(Vector3 wish, float radius);

}  // namespace Qelt::Map
