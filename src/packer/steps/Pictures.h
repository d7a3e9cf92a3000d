#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Converts the drawings and atlases of the job:
///
///  - X.svg becomes the picture X.png.
///  - X.frames.svg becomes the atlas X.spriteatlas, whose sprites have no paths.
///  - NAME.spriteatlas becomes an atlas of the drawings in the folder NAME beside the file. If there are none, the
///    atlas contains the drawings in the file's own folder.
///
/// The pictures in an atlas still load by their own paths. Pictures that are too large for an atlas stay separate.
void PackPictures(PackJob& job);

}  // namespace Packer
