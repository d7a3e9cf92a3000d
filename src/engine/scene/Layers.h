#pragma once

#include <optional>
#include <string_view>

/// The names that the project gives to the 32 layers of scene objects.
namespace Layers {

/// Nothing for a name that no layer has.
std::optional<int> NumberOf(std::string_view name);

}  // namespace Layers
