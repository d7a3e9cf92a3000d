/*
 * Encodes small pictures and sprite sheets, decodes them again and compares, then feeds the
 * decoders files that are cut short or contradict themselves. Flag supplies the picture and
 * SheetWith wraps it in a sheet with one page and one sprite. Coordinates of a Picture count from
 * the top left.
 */
#include "engine/graphics/assets/PictureFile.h"

#include <gmock/gmock.h>
#include <zlib.h>

#include "engine/graphics/assets/SpriteSheet.h"

namespace {

/// Red at the top, half-transparent blue at the bottom.
Picture Flag() {
    Picture picture(32, 32, {0, 0, 255, 128});
    picture.Paste(Picture(32, 16, {255, 0, 0, 255}), 0, 0);
    return picture;
}

// The page number is a parameter so that a test can name a page that does not exist.
SpriteSheet SheetWith(const SpriteShape& shape, int page = 0) { return {{Flag()}, {{"flag", page, shape}}}; }

TEST(Picture, PasteAndCutIgnorePixelsOutsideThePicture) {
    Picture picture(2, 2);
    // Of the four white pixels only the one at (0, 1) lands in the picture; the second paste
    // misses it altogether. The cut begins at (-1, 1), which moves that pixel to (1, 0), and the
    // parts outside are filled like a new picture.
    picture.Paste(Picture(2, 2, Color32::White()), -1, 1);
    picture.Paste(Picture(2, 2, Color32::White()), 5, -9);

    Picture expected(3, 2);
    expected.At(1, 0) = Color32::White();
    EXPECT_EQ(picture.Cut({-1, 1, 3, 2}), expected);
}

TEST(PictureFile, PngKeepsEveryPixel) { EXPECT_EQ(*PictureFile::Decode(PictureFile::EncodePng(Flag())), Flag()); }

TEST(PictureFile, JpegKeepsColoursAndDropsAlpha) {
    const Picture picture = *PictureFile::Decode(PictureFile::EncodeJpeg(Flag()));

    // JPEG is lossy, so the colours get a tolerance and are taken far from the border between the
    // halves.
    EXPECT_NEAR(picture.At(16, 4).r, 255, 4);
    EXPECT_NEAR(picture.At(16, 28).b, 255, 4);
    EXPECT_EQ(picture.At(16, 28).a, 255);
}

TEST(PictureFile, TruncatedFilesFail) {
    for (const Bytes& file :
         {PictureFile::EncodePng(Flag()), PictureFile::EncodeJpeg(Flag()), SheetWith({}).Encode()}) {
        // The last 20 bytes are left out because a file can lack its tail and still have all its
        // pixels: the closing chunk of a PNG takes 12 bytes. The subtraction needs files longer
        // than that.
        for (size_t length = 0; length < file.size() - 20; ++length) {
            ASSERT_FALSE(SpriteSheet::Decode(ByteView(file).first(length))) << length;
        }
    }
}

TEST(PictureFile, HugeSizesInTheHeaderFail) {
    constexpr size_t kHeaderChunk = 12, kWidth = 16, kChecksum = 29;
    Bytes file = PictureFile::EncodePng(Flag());
    // The width is stored with its highest byte first, so a 1 in the second byte adds 65536 to the
    // 32 that are there.
    file[kWidth + 1] = 1;
    // The checksum covers the chunk's type and data, bytes 12 to 28. It is renewed, again highest
    // byte first, so that the size is the reason for the failure.
    const uLong checksum = crc32(0, &file[kHeaderChunk], kChecksum - kHeaderChunk);
    for (int i = 0; i < 4; ++i) file[kChecksum + i] = static_cast<uint8_t>(checksum >> (24 - 8 * i));

    EXPECT_THAT(PictureFile::Decode(file).Error(), testing::HasSubstr("65568 x 32 pixels is too large"));
}

TEST(SpriteSheet, EncodedSheetsDecodeToTheSameData) {
    // The values differ within each group, so fields stored in the wrong order would be noticed.
    const SpriteShape shape{{4, 8, 12, 16}, 2, {0.25f, 0}, {1, 2, 3, 4}, 80};

    const SpriteSheet sheet = *SpriteSheet::Decode(SheetWith(shape).Encode());

    EXPECT_EQ(sheet.pages.at(0), Flag());
    EXPECT_EQ(sheet.sprites.at(0).name, "flag");
    EXPECT_EQ(sheet.sprites.at(0).shape, shape);
}

TEST(SpriteSheet, InvalidSpritesFail) {
    // In turn: an area that ends at 34 on a page 32 wide, page 1 of a sheet that has only page 0,
    // a density of zero and a pivot that is not a number. Encode writes them all; the check is up
    // to Decode.
    for (const SpriteSheet& sheet : {SheetWith({{30, 0, 4, 4}}), SheetWith({{0, 0, 4, 4}}, 1),
                                     SheetWith({.density = 0}), SheetWith({.pivot = {NAN, 0}})}) {
        EXPECT_FALSE(SpriteSheet::Decode(sheet.Encode()));
    }
}

}  // namespace
