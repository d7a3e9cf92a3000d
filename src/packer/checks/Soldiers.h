#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks that each template in the army table has the parts and frames of a soldier, and that the range and cool-down
/// in each row let a fight continue to its end. Also checks that the table and the program agree on which soldiers are
/// ranged.
void CheckSoldiers(PackJob& job);

}  // namespace Packer
