#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Finds projectiles that never end, or not before the next launch (their skill deals no damage), and hit effects that
/// never show or end.
void CheckProjectiles(PackJob& job);

}  // namespace Packer
