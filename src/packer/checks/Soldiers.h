#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks that each template in the army table has the parts and frames of a soldier. Checks for each row that the
/// soldier can get into range of its enemies, and that a melee soldier does not wait long between two attacks. Also
/// checks that the table and SpriteConfig.h agree on which kinds of soldiers are ranged.
void CheckSoldiers(PackJob& job);

}  // namespace Packer
