#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks that all languages have the same keys, each with a text and the same placeholders. Also checks that each
/// string in a template or scene that begins with "LC_" is one of these keys.
void CheckLanguages(PackJob& job);

}  // namespace Packer
