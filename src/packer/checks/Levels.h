#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Parses the area file and the level files in the same way as the battle does. Reports files with more rows or columns
/// than the grid, and levels without soldiers. If there is an army table, also reports missing level files, and army
/// levels and kinds of soldiers that the table does not contain.
void CheckLevels(PackJob& job);

}  // namespace Packer
