#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/SceneObject.h"

/// Each scene object has a layer from 0 to 31. Cameras and collision queries select objects by their layers.
namespace Layers {

/// Returns nothing if no layer has this name.
std::optional<int> NumberOf(std::string_view name);

/// Sets the layer of `object` and of the objects below it. `Among::Active` skips inactive objects below `object`, but
/// not `object` itself.
void SetRecursively(SceneObject& object, int layer, Among among);

}  // namespace Layers
