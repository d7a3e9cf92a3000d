#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Loads the assets with the engine and reports the errors and warnings that it logs. Loads templates, scenes and other
/// JSON files in each run, because the fields of a component may have changed. Loads other assets only after a change
/// or after a run with problems.
void CheckLoading(PackJob& job);

}  // namespace Packer
