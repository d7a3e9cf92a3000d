/*
 * Packs glyph pictures into one texture and remembers the place of each. `Find` answers from a
 * map, and a new glyph is drawn and passed to `Add`, which reserves space on horizontal shelves.
 * If there is no room, the page grows, or is cleared once its height has reached the maximum, and
 * `rearranged` is invoked in both cases before the next attempt.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "base/Immortal.h"
#include "engine/text/Typeface.h"

namespace {

constexpr int kBorder = 1;
constexpr int kShelfStep = 4;

struct SharedAtlas {
    GlyphAtlas atlas{512, 4096};
};
Immortal<SharedAtlas> gSharedAtlas;

}  // namespace

GlyphAtlas& GlyphAtlas::Shared() { return gSharedAtlas->atlas; }

GlyphAtlas::GlyphAtlas(int firstSide, int maxSide)
    : maxSide_(maxSide), page_(Texture::Create("Glyphs", Picture(firstSide, firstSide), TextureFilter::Linear)) {}

size_t GlyphAtlas::KeyHash::operator()(const Key& key) const {
    const size_t size = std::bit_cast<uint32_t>(key.pose.pixelSize);
    const size_t shift = std::bit_cast<uint32_t>(key.pose.shift);
    return ((size * 31 + shift + key.pose.slanted) * 31 + key.face) * 65599 + key.glyph;
}

AtlasGlyph GlyphAtlas::Find(Typeface* face, uint32_t glyph, const GlyphPose& pose) {
    const Key key{face ? face->InstanceId() : 0, glyph, pose};
    if (const auto known = glyphs_.find(key); known != glyphs_.end()) return known->second;

    const AtlasGlyph added = Add(face ? face->Draw(glyph, pose) : GlyphPicture::Box(pose.pixelSize));
    // Stored after `Add`, because `Add` may clear the map and an earlier entry would be lost.
    glyphs_.emplace(key, added);
    return added;
}

AtlasGlyph GlyphAtlas::Add(const GlyphPicture& picture) {
    const int width = picture.pixels.Width() + 2 * kBorder;
    const int height = picture.pixels.Height() + 2 * kBorder;
    // The additional shelf step allows for the rounding in `Reserve`. A glyph that passes fits on
    // an empty page of maximum size, so the loop below ends.
    if (picture.pixels.Width() == 0 || std::max(width, height) + kShelfStep > maxSide_) return {};

    std::optional<PixelRect> area;
    while (!(area = Reserve(width, height))) {
        if (page_->Height() < maxSide_)
            Grow();
        else
            Clear();
        rearranged.Invoke();
    }
    page_->Paste(picture.pixels, area->x + kBorder, area->y + kBorder);
    return {*area, picture.left - kBorder, picture.top + kBorder};
}

std::optional<PixelRect> GlyphAtlas::Reserve(int width, int height) {
    // Rounds up to a multiple of 4, so glyphs 13 to 16 pixels high share shelves, while 17 needs a
    // shelf of 20.
    const int shelfHeight = (height + kShelfStep - 1) / kShelfStep * kShelfStep;
    auto shelf = std::ranges::find_if(shelves_, [&](const Shelf& candidate) {
        return candidate.height == shelfHeight && candidate.filled + width <= page_->Width();
    });
    if (shelf == shelves_.end()) {
        const int top = shelves_.empty() ? 0 : shelves_.back().top + shelves_.back().height;
        if (width > page_->Width() || top + shelfHeight > page_->Height()) return std::nullopt;
        shelf = shelves_.insert(shelf, {top, shelfHeight, 0});
    }
    // The old fill mark becomes the x coordinate, and the mark moves right by the width.
    return PixelRect{std::exchange(shelf->filled, shelf->filled + width), shelf->top, width, height};
}

void GlyphAtlas::Grow() {
    // Doubles the width of a square page, otherwise the height: 512 x 512 becomes 1024 x 512, then
    // 1024 x 1024. The shelves and the map are kept, so pixel positions must not move.
    PixelRect larger = page_->Pixels().Area();
    (larger.width == larger.height ? larger.width : larger.height) *= 2;
    page_->SetPixels(page_->Pixels().Cut(larger));
}

void GlyphAtlas::Clear() {
    page_->SetPixels(Picture(page_->Width(), page_->Height()));
    shelves_.clear();
    glyphs_.clear();
    ++generation_;
}
