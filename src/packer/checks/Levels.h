#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Parses the area file and the level files like the battle. Reports files larger than the grid and levels without
/// soldiers.
void CheckLevels(PackJob& job);

}  // namespace Packer
