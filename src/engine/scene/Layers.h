#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/SceneObject.h"

/// The names that the project gives to the 32 layers of scene objects.
namespace Layers {

/// Nothing for a name that no layer has.
std::optional<int> NumberOf(std::string_view name);

/// Sets the layer of an object, active or not, and of those below it.
void Spread(SceneObject& object, int layer, Among among);

}  // namespace Layers
