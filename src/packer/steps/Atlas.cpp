#include "packer/steps/Atlas.h"

namespace Packer {
namespace {

constexpr int kPageSide = 2048;
constexpr int kPadding = SpriteSheet::kPadding;

/// The room that a side takes with its padding, such that the next picture starts at a multiple of the padding.
int Padded(int side) { return (side + kPadding - 1) / kPadding * kPadding + 2 * kPadding; }

/// Places the sprites, which come tallest first, in rows, and gives the area that each page needs.
std::vector<PixelRect> LayOut(std::vector<SpriteSheet::Entry>& sprites) {
    std::vector<PixelRect> pages;
    PixelRect row;
    for (SpriteSheet::Entry& sprite : sprites) {
        PixelRect& area = sprite.shape.area;
        if (pages.empty() || row.width + Padded(area.width) > kPageSide) {
            row = {.y = row.y + row.height, .height = Padded(area.height)};
        }
        if (pages.empty() || row.y + row.height > kPageSide) {
            pages.emplace_back();
            row.y = 0;
        }
        sprite.page = static_cast<int>(pages.size()) - 1;
        area.x = row.width + kPadding;
        area.y = row.y + kPadding;
        row.width += Padded(area.width);
        pages.back() = {.width = std::max(pages.back().width, row.width), .height = row.y + row.height};
    }
    return pages;
}

/// Fills the padding by repeating the picture's edge.
void PastePadded(Picture& page, const Picture& picture, const PixelRect& area) {
    for (int y = 0; y < Padded(area.height); ++y) {
        const std::span<const Color32> from = picture.Row(std::clamp(y - kPadding, 0, area.height - 1));
        const std::span<Color32> to = page.Row(area.y - kPadding + y).subspan(area.x - kPadding, Padded(area.width));
        std::ranges::fill(to.first(kPadding), from.front());
        std::ranges::copy(from, to.begin() + kPadding);
        std::ranges::fill(to.subspan(kPadding + from.size()), from.back());
    }
}

}  // namespace

bool FitsInAtlas(const PixelRect& picture) { return Padded(std::max(picture.width, picture.height)) <= kPageSide; }

SpriteSheet GatherAtlas(std::vector<SpriteSheet> pictures) {
    std::ranges::stable_sort(pictures, std::greater(),
                             [](const SpriteSheet& sheet) { return sheet.pages.at(0).Height(); });
    SpriteSheet atlas;
    for (const SpriteSheet& picture : pictures) atlas.sprites.push_back(picture.sprites.at(0));
    for (const PixelRect& page : LayOut(atlas.sprites)) atlas.pages.emplace_back(page.width, page.height);
    for (size_t i = 0; i < pictures.size(); ++i) {
        PastePadded(atlas.pages[atlas.sprites[i].page], pictures[i].pages[0], atlas.sprites[i].shape.area);
    }
    return atlas;
}

}  // namespace Packer
