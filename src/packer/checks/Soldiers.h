#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks that each template in the army table has the parts and frames of a soldier, and that the range and cool-down
/// in each row cannot make a fight stop before its end. Also checks that the table and SpriteConfig.h agree on which
/// kinds of soldiers are ranged.
void CheckSoldiers(PackJob& job);

}  // namespace Packer
