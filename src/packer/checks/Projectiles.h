#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Reports projectiles that never fly or are launched again before they arrive, so that their skill deals no damage.
/// Also reports hit effects that never appear or never disappear.
void CheckProjectiles(PackJob& job);

}  // namespace Packer
