#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The roots of the cities and resource spots that are set up now, those of the map tests too.
std::vector<Ref<SceneObject>> StandingGroups();

}  // namespace Qelt::Map
