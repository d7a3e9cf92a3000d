#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks that all languages have the same keys. Each key must have a text, with the same placeholders in all
/// languages. Also checks the templates, scenes and other JSON files: each string that begins with "LC_" must be one of
/// these keys.
void CheckLanguages(PackJob& job);

}  // namespace Packer
