/*
 * Takes pictures of a camera's view, scaled and cropped to the visible pixels, and checks the crop
 * functions one by one. The first test goes the whole way from drawing to a file that is decoded
 * again; the crops work on tiny textures written as text.
 */
#include "developer/capture/CameraViewScreenshot.h"

#include "engine/graphics/assets/PictureFile.h"
#include "engine/storage/Files.h"
#include "tests/support/DrawingTest.h"

namespace Qelt::TechArtTool {
namespace {

using Shot = CameraViewScreenshot;

class CameraViewScreenshotTest : public DrawingTest {
protected:
    // The transparent background is what makes undrawn pixels count as empty.
    CameraViewScreenshotTest() : DrawingTest(128, 64) { camera->background = Color::Clear(); }

    /// Creates a texture from rows, starting at the bottom: a dot is an empty pixel, a letter an almost transparent
    /// one.
    static Ref<Texture> TextureOf(const std::vector<std::string>& letters) {
        std::vector<std::vector<Color32>> rows;
        for (const std::string& line : letters) {
            rows.emplace_back();
            // The letter itself becomes the red value, so pixels can be told apart; the comparison
            // gives alpha 1 or 0.
            for (const uint8_t letter : line) rows.back().push_back({letter, 0, 0, letter != '.'});
        }
        return Shot::BuildTextureFromColors(rows);
    }
};

TEST_F(CameraViewScreenshotTest, CroppedFilesContainOnlyVisiblePixels) {
    AddPatch({10, 5, 90, 45}, kRed);
    // The blue dot marks the lower left corner, so a flipped picture would be noticed.
    AddPatch({10, 5, 1, 1}, kBlue, 1);
    camera->clear = CameraClear::Depth;
    // The folders do not exist yet, and the second round replaces the larger file of the first.
    const std::filesystem::path file = persistentFolder / "new/folder/shot.png";
    for (const int scale : {2, 1}) {
        ASSERT_TRUE(Shot::SaveScreenshotToFile(*camera, file, {128, 64}, scale, /*crop=*/true));
        const Picture saved = *PictureFile::Decode(*Files::Read(file));
        ASSERT_EQ(saved.Area(), (PixelRect{0, 0, 90 * scale, 45 * scale}));
        EXPECT_THAT(saved.At(0, saved.Height() - 1), LooksLike(kBlue));
        EXPECT_THAT(saved.At(saved.Width() - 1, 0), LooksLike(kRed));
    }
    // Taking the picture must leave the camera's own settings as they were.
    EXPECT_EQ(camera->clear, CameraClear::Depth);
    EXPECT_FALSE(camera->targetTexture);
}

TEST_F(CameraViewScreenshotTest, InvalidSizesFail) {
    // Scale 65 asks for 128 * 65 = 8320 pixels, and the largest int cannot even be multiplied by
    // 128 without overflow.
    for (const int scale : {0, -1, 65, std::numeric_limits<int>::max()})
        EXPECT_FALSE(Shot::Do(*camera, {128, 64}, scale)) << scale;
}

TEST_F(CameraViewScreenshotTest, EachCropRemovesItsOwnEdges) {
    const Ref<Texture> whole = TextureOf({".....", ".a...", "..b..", ".....", "....."});
    EXPECT_EQ(whole->Pixels().At(1, 3).r, 'a') << "row 1 from the bottom";

    // Rows are listed from the bottom, so VerticalCropFromTop removes the one empty row below the
    // a, and VerticalCropFromBottom the two above the b. Empty pixels between visible ones stay.
    const std::pair<Ref<Texture> (*)(const Texture&), std::vector<std::string>> cases[] = {
        {Shot::VerticalCropFromTop, {".a...", "..b..", ".....", "....."}},
        {Shot::VerticalCropFromBottom, {".....", ".a...", "..b.."}},
        {Shot::HorizontalCropFromLeft, {"....", "a...", ".b..", "....", "...."}},
        {Shot::HorizontalCropFromRight, {"...", ".a.", "..b", "...", "..."}},
        {Shot::VerticalCrop, {".a...", "..b.."}},
        {Shot::HorizontalCrop, {"..", "a.", ".b", "..", ".."}},
        {Shot::CropFromEmptyPixels, {"a.", ".b"}},
    };
    for (const auto& [crop, expected] : cases) {
        EXPECT_TRUE(crop(*whole)->Pixels() == TextureOf(expected)->Pixels()) << testing::PrintToString(expected);
        // A texture without visible pixels leaves nothing to return.
        EXPECT_FALSE(crop(*TextureOf({"..", ".."})));
    }
}

}  // namespace
}  // namespace Qelt::TechArtTool
