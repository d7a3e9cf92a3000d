#include "packer/steps/Atlas.h"

namespace Packer {
namespace {

constexpr int kPageSide = 2048;

/// Returns the space that a picture needs in one direction: its width or height and the padding at both ends. Rounds
/// up, so that the next picture starts at a multiple of the padding.
int Padded(int side, int padding) { return (side + padding - 1) / padding * padding + 2 * padding; }

/// Places the sprites in rows and returns the area of each page. The sprites must be sorted by height, tallest first.
std::vector<PixelRect> LayOut(std::vector<SpriteSheet::Entry>& sprites, int padding) {
    std::vector<PixelRect> pages;
    PixelRect row;
    for (SpriteSheet::Entry& sprite : sprites) {
        PixelRect& area = sprite.shape.area;
        if (pages.empty() || row.width + Padded(area.width, padding) > kPageSide) {
            row = {.y = row.y + row.height, .height = Padded(area.height, padding)};
        }
        if (pages.empty() || row.y + row.height > kPageSide) {
            pages.emplace_back();
            row.y = 0;
        }
        sprite.page = static_cast<int>(pages.size()) - 1;
        area.x = row.width + padding;
        area.y = row.y + padding;
        row.width += Padded(area.width, padding);
        pages.back() = {.width = std::max(pages.back().width, row.width), .height = row.y + row.height};
    }
    return pages;
}

/// Copies the picture to `area` of the page, and fills the padding around it with the pixels of the picture's edge.
void PastePadded(Picture& page, const Picture& picture, const PixelRect& area, int padding) {
    for (int y = 0; y < Padded(area.height, padding); ++y) {
        const std::span<const Color32> from = picture.Row(std::clamp(y - padding, 0, area.height - 1));
        const std::span<Color32> to =
            page.Row(area.y - padding + y).subspan(area.x - padding, Padded(area.width, padding));
        std::ranges::fill(to.first(padding), from.front());
        std::ranges::copy(from, to.begin() + padding);
        std::ranges::fill(to.subspan(padding + from.size()), from.back());
    }
}

}  // namespace

bool FitsInAtlas(const PixelRect& picture) {
    return Padded(std::max(picture.width, picture.height), SpriteSheet::kPadding) <= kPageSide;
}

SpriteSheet GatherAtlas(std::vector<SpriteSheet> pictures, int padding) {
    std::ranges::stable_sort(pictures, std::greater(),
                             [](const SpriteSheet& sheet) { return sheet.pages.at(0).Height(); });
    SpriteSheet atlas;
    for (const SpriteSheet& picture : pictures) atlas.sprites.push_back(picture.sprites.at(0));
    for (const PixelRect& page : LayOut(atlas.sprites, padding)) atlas.pages.emplace_back(page.width, page.height);
    for (size_t i = 0; i < pictures.size(); ++i) {
        PastePadded(atlas.pages[atlas.sprites[i].page], pictures[i].pages[0], atlas.sprites[i].shape.area, padding);
    }
    return atlas;
}

}  // namespace Packer
