#pragma once

#include <string>

#include "base/SharedBytes.h"

/// Returns the asset path of a sound of the game, such as "click".
std::string SoundPath(const std::string& name);
/// Returns the packed file of a sound of the game. Throws if there is none.
SharedBytes ShippedSound(const std::string& name);
