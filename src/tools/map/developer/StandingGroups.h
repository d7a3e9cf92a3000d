#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Returns the roots of all active cities and resource spots, including those of the map tests.
std::vector<Ref<SceneObject>> StandingGroups();

}  // namespace Qelt::Map
