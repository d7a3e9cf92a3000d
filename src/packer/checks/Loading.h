#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Loads the assets through the engine, as the client will: whatever that logs is a problem. Documents are loaded at
/// every run, since a component may have lost a field; pictures, sounds and the rest when they changed.
void CheckLoading(PackJob& job);

}  // namespace Packer
