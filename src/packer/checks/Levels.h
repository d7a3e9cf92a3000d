#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Reads the area file and every level file as the battle will: none may be larger than its grid, and no level empty.
void CheckLevels(PackJob& job);

}  // namespace Packer
