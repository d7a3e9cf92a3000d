#pragma once

#include "engine/graphics/assets/SpriteSheet.h"

namespace Packer {

/// True if the picture is small enough for a page of an atlas.
bool FitsInAtlas(const PixelRect& picture);

/// Combines several pictures, each in a sheet of its own, into an atlas. Each picture must fit, see `FitsInAtlas`.
SpriteSheet GatherAtlas(std::vector<SpriteSheet> pictures, int padding = SpriteSheet::kPadding);

}  // namespace Packer
