#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Turns each X.subset into the font X.ttf, with the listed characters and all non-ASCII characters in the content's
/// texts. Reports ".font" files that name missing fonts.
void PackFonts(PackJob& job);

}  // namespace Packer
