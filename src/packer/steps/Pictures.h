#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Renders each drawing X.svg to the picture X.png. A file NAME.spriteatlas combines the drawings of its folder into an
/// atlas, or those of the folder NAME beside it if there are any. Pictures in an atlas still load by their own paths;
/// too large ones stay separate. Renders a drawing X.frames.svg to the atlas X.spriteatlas, whose sprites have no
/// paths.
void PackPictures(PackJob& job);

}  // namespace Packer
