#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Parses the area file and the level files in the same way as the battle does. Reports files with more rows or columns
/// than the grid, and levels without soldiers.
void CheckLevels(PackJob& job);

}  // namespace Packer
