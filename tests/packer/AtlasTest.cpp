/*
 * Packs 120 plain pictures of different sizes into an atlas and cuts each one out again with its
 * padding. A picture's number is both its sprite name and its red value, which leads from a packed
 * sprite back to its source.
 */
#include "packer/steps/Atlas.h"

#include <gtest/gtest.h>

#include <random>

namespace {

SpriteSheet PlainPicture(int number, int width, int height) {
    // Red has eight bits, so numbers above 255 would repeat a colour. The test uses 0 to 119.
    const Picture picture(width, height, {static_cast<uint8_t>(number), 0, 0, 255});
    return {.pages = {picture}, .sprites = {{.name = std::to_string(number), .shape = {.area = picture.Area()}}}};
}

TEST(Atlas, KeepsPixelsAndPaddingOfEachPictureOnSeveralPages) {
    std::mt19937 random(1);
    std::vector<SpriteSheet> pictures{PlainPicture(0, 2040, 2040)};
    ASSERT_TRUE(Packer::FitsInAtlas(pictures[0].pages[0].Area()));
    while (pictures.size() < 120)
        pictures.push_back(PlainPicture(pictures.size(), 1 + random() % 500, 1 + random() % 500));

    const SpriteSheet atlas = Packer::GatherAtlas(pictures);

    ASSERT_EQ(atlas.sprites.size(), pictures.size());
    EXPECT_GT(atlas.pages.size(), 2);
    constexpr int kPadding = SpriteSheet::kPadding;
    for (const auto& [name, page, shape] : atlas.sprites) {
        const int number = std::stoi(name);
        const Picture& original = pictures[number].pages[0];
        const PixelRect padded{shape.area.x - kPadding, shape.area.y - kPadding, original.Width() + 2 * kPadding,
                               original.Height() + 2 * kPadding};
        // The padding must repeat the picture's own colour, so the padded cut equals a larger
        // plain picture.
        EXPECT_TRUE(atlas.pages.at(page).Cut(padded) == PlainPicture(number, padded.width, padded.height).pages[0])
            << name;
        EXPECT_EQ(shape.area.x % kPadding + shape.area.y % kPadding, 0) << name;
    }
}

}  // namespace
