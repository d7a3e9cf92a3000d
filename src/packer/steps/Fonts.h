#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Turns each X.subset into the font X.ttf, with the characters that it lists and all that the content's texts use,
/// and checks that every ".font" file names only what is there.
void PackFonts(PackJob& job);

}  // namespace Packer
