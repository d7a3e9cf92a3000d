#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Vector2.h"

/// Widths of the edges that keep their size when a sprite is stretched in nine slices, in design pixels.
struct SpriteBorder {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const SpriteBorder&) const = default;
};

/// Where a sprite lies in its picture and how large it is meant to be. Design pixels are the pixels of the drawing;
/// a drawing rendered at twice its size has a `density` of 2.
struct SpriteShape {
    PixelRect area;
    float density = 1;
    /// From (0, 0) at the bottom left to (1, 1) at the top right.
    Vector2 pivot{0.5f, 0.5f};
    SpriteBorder border;
    /// Design pixels to one world unit, for sprite renderers.
    float pixelsPerUnit = 100;

    bool operator==(const SpriteShape&) const = default;
};

/// The packed form of pictures and atlases: what the packer writes and the client reads. There are three uses.
///
/// - A picture on its own ("x.png"): one page and one sprite. A plain PNG or JPEG file reads as such a sheet too.
/// - An atlas ("x.spriteatlas"): any number of pages and named sprites.
/// - A picture that was gathered into an atlas ("x.png"): no page, one sprite, and the atlas named in `atlasTag`.
struct SpriteSheet {
    /// Sprites of an atlas need this much room around them, filled by repeating their edge, and areas that start at
    /// multiples of it; otherwise neighbours bleed into each other when drawn small.
    static constexpr int kPadding = 4;

    struct Entry {
        std::string name;
        int page = 0;
        SpriteShape shape;
    };

    std::vector<Picture> pages;
    std::vector<Entry> sprites;
    /// The file name of the atlas without folder and ending.
    std::string atlasTag;
    /// The whole asset path of the atlas.
    std::string atlasPath;
    /// The asset that this was read from, where its pages can be read again. It is not stored.
    std::string file;

    /// Pixels stay raw: the bundle around them compresses.
    Bytes Encode() const;
    /// Fails for anything damaged, and for sprites outside their page. Safe on any thread.
    static Result<SpriteSheet> Decode(ByteView file);
};
