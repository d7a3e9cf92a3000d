#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Loads the assets with the engine and reports the errors and warnings that it logs. Loads documents at each run,
/// because a component's fields may have changed, and other assets only if they changed.
void CheckLoading(PackJob& job);

}  // namespace Packer
