#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Renders each drawing X.svg to the picture X.png. A file NAME.spriteatlas combines drawings into an atlas: the
/// drawings in the folder NAME beside the file or, if there are none, in the file's own folder. Pictures in an atlas
/// still load by their own paths. Pictures that are too large for an atlas stay separate. Renders a drawing
/// X.frames.svg to the atlas X.spriteatlas, whose sprites have no paths.
void PackPictures(PackJob& job);

}  // namespace Packer
