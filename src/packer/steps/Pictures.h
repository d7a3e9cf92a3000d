#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Renders every drawing X.svg into the picture X.png. The drawings of a folder that holds a file NAME.spriteatlas
/// are gathered into that atlas, but for those too large for a page; each still loads by its own path. Beside a
/// folder NAME with drawings, the file gathers those instead. A drawing X.frames.svg becomes the atlas X.spriteatlas,
/// whose sprites have no paths.
void PackPictures(PackJob& job);

}  // namespace Packer
