#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Vector2.h"

/// The widths of a sprite's nine-slice borders, in design pixels.
struct SpriteBorder {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const SpriteBorder&) const = default;
};

/// The area of a sprite in its texture, with pivot and borders. Design pixels are the pixels of the original drawing.
/// If the drawing was rendered at twice its size, `density` is 2.
struct SpriteShape {
    PixelRect area;
    float density = 1;
    /// (0, 0) is the bottom left corner, (1, 1) the top right corner.
    Vector2 pivot{0.5f, 0.5f};
    SpriteBorder border;
    /// Design pixels per world unit, for sprite renderers.
    float pixelsPerUnit = 100;

    bool operator==(const SpriteShape&) const = default;
};

/// The packed format of pictures and atlases, written by the packer and read by the client. There are three kinds:
///
/// - A single picture ("x.png"): one page and one sprite. Plain PNG and JPEG files can be read in the same way.
/// - An atlas ("x.spriteatlas"): any number of pages and named sprites.
/// - A picture that is part of an atlas ("x.png"): no page, one sprite, and the atlas in `atlasTag` and `atlasPath`.
struct SpriteSheet {
    /// The padding around each sprite of an atlas, in pixels. Only sprites with transparent edges may have less. The
    /// padding must be filled with copies of the sprite's edge pixels, and the sprite's area must start at a multiple
    /// of `kPadding`. Otherwise neighbouring sprites become visible at the edges when the sprite is drawn small.
    static constexpr int kPadding = 4;

    struct Entry {
        std::string name;
        int page = 0;
        SpriteShape shape;
    };

    std::vector<Picture> pages;
    std::vector<Entry> sprites;
    /// The atlas's file name without folder and extension.
    std::string atlasTag;
    std::string atlasPath;
    /// The asset path from which the pages can be reloaded. Not part of the file format.
    std::string file;

    /// Does not compress the pixels, because bundles compress each asset.
    Bytes Encode() const;
    /// Fails if the file is damaged or a sprite is outside its page. Safe on any thread.
    static Result<SpriteSheet> Decode(ByteView file);
};
