#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The roots of the cities and resource spots that are set up now, those of the map tests too.
std::vector<Ref<SceneObject>> StandingGroups();

/// The place nearest to `wish` where a circle touches neither a city or resource spot nor an obstacle; or else `wish`.
Vector3 FindRoomNear(Vector3 wish, float radius);

}  // namespace Qelt::Map
