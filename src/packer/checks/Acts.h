#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks the act sets, which define the effects of skills. Reports mistakes that the client ignores, such as a
/// misspelt property or a malformed number. Also reports references to missing act sets, templates and timelines.
void CheckActs(PackJob& job);

}  // namespace Packer
