#pragma once

#include <string>

#include "base/SharedBytes.h"

/// The asset path of one of the game's own sounds, such as "click".
std::string SoundPath(const std::string& name);
/// The file of one of the game's own sounds, as the build packed it. Throws when there is none.
SharedBytes ShippedSound(const std::string& name);
