#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Reports projectiles that deal no damage or are launched again before they arrive. Also reports hit effects that
/// never appear or never disappear.
void CheckProjectiles(PackJob& job);

}  // namespace Packer
