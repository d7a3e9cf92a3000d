#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// All languages must have the same keys, each with a text and the same placeholders, and every text of a template or
/// scene that begins with "LC_" must be one of those keys.
void CheckLanguages(PackJob& job);

}  // namespace Packer
