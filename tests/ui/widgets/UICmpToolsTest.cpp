/*
 * Sets the sprite of an Image from a small bundle and checks how names are resolved and what
 * happens to requests that overlap. SetUp packs an atlas with one sprite and two pictures, and
 * Shown reduces the state of the image to a sprite name or "none". Asynchronous requests need
 * frames to finish, so those tests run until a result arrives, while synchronous ones are checked
 * at once.
 */
#include "ui/widgets/UICmpTools.h"

#include "engine/graphics/assets/PictureFile.h"
#include "engine/ui/graphics/Image.h"
#include "tests/core/resources/BundleStoreTest.h"

namespace {

class UICmpToolsTest : public BundleStoreTest {
protected:
    void SetUp() override {
        const SpriteSheet atlas{.pages = {Picture(4, 4)},
                                .sprites = {{.name = "Star", .shape = {.area = {0, 0, 4, 4}}}}};
        const std::string picture(AsText(PictureFile::EncodePng(Picture(3, 2))));
        Start({{"ui.ab",
                {{"Assets/Vt6/Vt6Demo/ResourceRoot/UI/Atlas/Icons.spriteatlas", std::string(AsText(atlas.Encode()))},
                 {"Assets/Vt6/Vt6Demo/ResourceRoot/UI/Texture/Sky.png", picture},
                 {"Assets/Sea.png", picture}}}});
    }

    std::string Shown() const { return image->GetSprite() ? image->GetSprite()->Name() : "none"; }

    Ref<Image> image = SceneObject::Create("Icon")->AddComponent<Image>();
};

TEST_F(UICmpToolsTest, FindsSpritesInAtlasesByShortName) {
    UICmpTools::SetImage(image, "Icons", "Star", /*asyncMode=*/true);
    EXPECT_EQ(Shown(), "none");
    ASSERT_TRUE(RunUntil([&] { return Shown() == "Star"; }));

    // A missing atlas leaves the current sprite in place and logs a message, whereas a missing
    // sprite in an existing atlas clears the image.
    UICmpTools::SetImage(image, "Missing", "Star", /*asyncMode=*/false);
    EXPECT_EQ(Shown(), "Star");
    EXPECT_TRUE(log.Contains("没有该图集"));
    UICmpTools::SetImage(image, "Icons", "Moon", /*asyncMode=*/false);
    EXPECT_EQ(Shown(), "none");
}

TEST_F(UICmpToolsTest, OfTwoPicturesBeingLoadedTheLastRequestedIsShown) {
    // Loads Sea beforehand, so the last request can be answered before the two earlier ones, whose
    // results must then be dropped.
    UICmpTools::SetImage(image, "Assets/Sea.png", /*asyncMode=*/false);
    UICmpTools::SetImage(image, "Icons", "Star", /*asyncMode=*/true);
    UICmpTools::SetImage(image, "Sky", /*asyncMode=*/true);
    UICmpTools::SetImage(image, "Assets/Sea.png", /*asyncMode=*/true);
    for (const char* path : {"Atlas/Icons.spriteatlas", "Texture/Sky.png"}) {
        const auto late = AB::Assets::LoadAsset(std::string("Assets/Vt6/Vt6Demo/ResourceRoot/UI/") + path);
        ASSERT_TRUE(RunUntil([&] { return late->isDone(); }));
    }
    // Both assets are loaded by now; two more frames give late results the chance to replace the
    // sprite wrongly.
    RunFrames(2);
    EXPECT_EQ(Shown(), "Sea");
}

TEST_F(UICmpToolsTest, FindsPicturesByShortNameOrFullPath) {
    UICmpTools::SetImage(image, "Sky", /*asyncMode=*/false);
    EXPECT_EQ(Shown(), "Sky");
    // Sea lies outside the UI texture folder that short names refer to, so it is requested by its
    // full path.
    UICmpTools::SetImage(image, "Assets/Sea.png", /*asyncMode=*/false);
    EXPECT_EQ(Shown(), "Sea");
}

}  // namespace
