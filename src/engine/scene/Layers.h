#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/SceneObject.h"

/// The names of the layers of scene objects.
namespace Layers {

/// Returns nothing if no layer has this name.
std::optional<int> NumberOf(std::string_view name);

/// Sets the layer of the object, even if it is inactive, and of the objects below it.
void SetRecursively(SceneObject& object, int layer, Among among);

}  // namespace Layers
