#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/graphics/assets/Texture.h"
#include "engine/object/CallbackList.h"
#include "engine/text/GlyphPicture.h"

class Typeface;

/// The position of a glyph in the atlas, including a transparent border of one pixel. The area is empty if the glyph
/// has no pixels or does not fit into the atlas.
struct AtlasGlyph {
    PixelRect area;
    /// The position of the upper left corner of the area, in pixels. `left` is relative to the x coordinate of the pen,
    /// rounded down. `top` is the height above the baseline.
    int left = 0;
    int top = 0;
};

/// The texture that contains the glyphs of all fonts and sizes, so that all texts can share a draw call. Its size
/// doubles when it is full. At the maximum size, it is cleared instead. The texture coordinate (0, 0) is always
/// transparent.
class GlyphAtlas {
public:
    /// Larger glyphs are drawn at this size and scaled up.
    static constexpr float kMaxPixelSize = 384;

    static GlyphAtlas& Shared();

    GlyphAtlas(int firstSide, int maxSide);

    /// Returns the glyph, and draws it first if it is new. If `face` is null, returns the box for missing characters.
    AtlasGlyph Find(Typeface* face, uint32_t glyph, const GlyphPose& pose);
    Ref<Texture> Page() const { return page_; }

    /// Incremented when the atlas is cleared, which invalidates all earlier results of `Find`.
    int Generation() const { return generation_; }
    /// Invoked during `Find` when earlier texture coordinates have become invalid. The listeners must rebuild their
    /// meshes, but not during the call.
    CallbackList<> rearranged;

private:
    struct Key {
        int face;
        uint32_t glyph;
        GlyphPose pose;

        bool operator==(const Key&) const = default;
    };
    struct KeyHash {
        size_t operator()(const Key& key) const;
    };
    /// A horizontal strip of the texture. It is filled from the left with glyphs of about the same height.
    struct Shelf {
        int top;
        int height;
        int filled;
    };

    AtlasGlyph Add(const GlyphPicture& picture);
    std::optional<PixelRect> Reserve(int width, int height);
    void Grow();
    void Clear();

    int maxSide_;
    int generation_ = 0;
    Ref<Texture> page_;
    std::vector<Shelf> shelves_;
    std::unordered_map<Key, AtlasGlyph, KeyHash> glyphs_;
};
