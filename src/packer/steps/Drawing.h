#pragma once

#include "engine/graphics/assets/SpriteSheet.h"

namespace Packer {

/// Renders an SVG drawing into a sheet of one page and one sprite. Its root element may carry, in the drawing's units:
///
///     data-scale="2"                        pixels to one unit
///     data-border="left right top bottom"   the edges that keep their size when it is stretched
///     data-pivot="0.5 0.5"                  from the bottom left
///     data-pixels-per-unit="100"            units of the drawing to one unit of the world
Result<SpriteSheet> RenderDrawing(ByteView svg, std::string spriteName);

/// Renders a drawing whose groups are frames, all on the same canvas, into an atlas. Each child `<g id="NAME">` of the
/// root becomes a sprite of that name, cut down to what it covers; a child `<use id="OTHER" href="#NAME"/>` gives the
/// same pixels a second name.
Result<SpriteSheet> RenderFrames(ByteView svg);

}  // namespace Packer
