#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/graphics/assets/Texture.h"
#include "engine/object/CallbackList.h"
#include "engine/text/GlyphPicture.h"

class Typeface;

/// Where a glyph lies on the atlas, with a clear border of one pixel. The area is empty if there is nothing to draw.
struct AtlasGlyph {
    PixelRect area;
    /// The upper left corner, right of and above the pen.
    int left = 0;
    int top = 0;
};

/// The one texture that holds the glyphs of all fonts and sizes, so that all texts draw together. It doubles when it
/// is full and starts afresh when it may not grow any more. Texture coordinate (0, 0) is always clear.
class GlyphAtlas {
public:
    /// Larger glyphs are drawn at this size and stretched.
    static constexpr float kMaxPixelSize = 384;

    static GlyphAtlas& Shared();

    GlyphAtlas(int firstSide, int maxSide);

    /// Draws the glyph if it is new. No face means the box for a missing glyph.
    AtlasGlyph Find(Typeface* face, uint32_t glyph, const GlyphPose& pose);
    Ref<Texture> Page() const { return page_; }

    /// Counts the fresh starts, each of which voids all earlier results of `Find`.
    int Generation() const { return generation_; }
    /// Raised from within `Find` when texture coordinates that were handed out no longer hold: meshes must be built
    /// again, but not from within the notice.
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
    /// A strip of the page that is filled from the left with glyphs of about its height.
    struct Shelf {
        int top;
        int height;
        int filled;
    };

    AtlasGlyph Add(const GlyphPicture& picture);
    std::optional<PixelRect> Reserve(int width, int height);
    void Grow();
    void StartAfresh();

    int maxSide_;
    int generation_ = 0;
    Ref<Texture> page_;
    std::vector<Shelf> shelves_;
    std::unordered_map<Key, AtlasGlyph, KeyHash> glyphs_;
};
