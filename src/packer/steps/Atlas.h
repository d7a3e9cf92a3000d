#pragma once

#include "engine/graphics/assets/SpriteSheet.h"

namespace Packer {

bool FitsInAtlas(const PixelRect& picture);

/// Combines several pictures into an atlas. Each picture has its own sheet. `FitsInAtlas` must be true for each
/// picture.
SpriteSheet GatherAtlas(std::vector<SpriteSheet> pictures, int padding = SpriteSheet::kPadding);

}  // namespace Packer
