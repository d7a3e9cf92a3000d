#pragma once

#include "engine/graphics/assets/SpriteSheet.h"

namespace Packer {

/// Renders an SVG drawing to a sheet with one page and one sprite. The root element may have these attributes:
///
///     data-scale="2"                        rendered pixels per pixel of the drawing
///     data-border="left right top bottom"   edges that are not stretched, in pixels of the drawing
///     data-pivot="0.5 0.5"                  from the bottom left; 1 is the width or the height
///     data-pixels-per-unit="100"            pixels of the drawing per unit of the world
Result<SpriteSheet> RenderDrawing(ByteView svg, std::string spriteName);

/// Renders an atlas from a drawing whose groups are frames on the same canvas. Each child `<g id="NAME">` of the root
/// becomes a sprite with that name, cropped to its visible pixels and a transparent edge of one pixel. A child
/// `<use id="OTHER" href="#NAME"/>` adds a second sprite with the same pixels.
Result<SpriteSheet> RenderFrames(ByteView svg);

}  // namespace Packer
