#pragma once

#include "engine/graphics/assets/SpriteSheet.h"

namespace Packer {

/// Whether a picture is small enough to share a page with others.
bool FitsInAtlas(const PixelRect& picture);

/// Gathers sheets of one picture each, all of which must fit, onto as few and as small pages as rows of them allow.
SpriteSheet GatherAtlas(std::vector<SpriteSheet> pictures, int padding = SpriteSheet::kPadding);

}  // namespace Packer
