#pragma once

#include "engine/graphics/SpriteSheet.h"

namespace Packer {

/// Renders an SVG drawing into a sheet of one page and one sprite. Its root element may carry, in the drawing's units:
///
///     data-scale="2"                        pixels to one unit
///     data-border="left right top bottom"   the edges that keep their size when it is stretched
///     data-pivot="0.5 0.5"                  from the bottom left
///     data-pixels-per-unit="100"            units of the drawing to one unit of the world
Result<SpriteSheet> RenderDrawing(ByteView svg, std::string spriteName);

}  // namespace Packer
