#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// A skill with a projectile deals its damage only when that reports its end. This finds those that never would, or
/// not before their next launch, and hit effects that would not show or not end.
void CheckProjectiles(PackJob& job);

}  // namespace Packer
