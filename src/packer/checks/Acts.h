#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks act sets for mistakes that the client ignores, such as a misspelt property or a malformed number, and for
/// wrong kinds, triggers, templates and tracks. Also checks what filters, timelines and the stage's buttons refer to.
void CheckActs(PackJob& job);

}  // namespace Packer
