/*
 * Draws a sprite cut from a page of an atlas and follows how it finds that page, waits for it and
 * gets its pixels back. The fixture mounts an atlas held in memory and adds a picture that
 * contains just the shape and the path of the atlas. The sheet is encoded anew at each read, so a
 * test that replaces it changes what the next read returns.
 */
#include "engine/content/Content.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "tests/support/DrawingTest.h"

namespace {

class SpriteTest : public DrawingTest {
protected:
    /// The file of the atlas, which a test can replace.
    struct AtlasFile final : ContentSource {
        bool Has(const std::string& path) const override { return path == "assets/kit.spriteatlas"; }
        Result<Bytes> Read(const std::string&) const override { return sheet.Encode(); }

        SpriteSheet sheet;
    };

    /// Adds an atlas with one sprite of 8 x 4 units: red on the left, blue on the right, with the pivot at the bottom
    /// centre.
    SpriteTest() {
        // The shape covers 16 x 8 pixels of the page at 2 pixels per unit, hence 8 x 4 units. It
        // starts at x = 4 and the blue part at x = 12, so each colour gets 8 columns.
        const SpriteShape shape{{4, 4, 16, 8}, 2, {0.5f, 0}, {2, 1, 2, 1}, 1};
        Picture page(32, 16, kRed);
        page.Paste(Picture(20, 16, kBlue), 12, 0);
        atlasFile->sheet = {{page}, {{"flag", 0, shape}}};
        Content::Mount(atlasFile);
        AddContent("Assets/Kit/flag.png",
                   AsText(SpriteSheet{{}, {{"flag", 0, shape}}, "Kit", "Assets/Kit.spriteatlas"}.Encode()));
    }

    static Ref<SceneObject> AddFlag() {
        return Build(
            R"({"position": [20, 10, 0], "components": {"SpriteRenderer": {"sprite": "Assets/Kit/flag.png"}}})");
    }

    const std::shared_ptr<AtlasFile> atlasFile = std::make_shared<AtlasFile>();
};

TEST_F(SpriteTest, IsDrawnAroundItsPivotAndMirroredByItsScale) {
    const Ref<SceneObject> flag = AddFlag();
    EXPECT_EQ(Graphics::ReadScreen({16, 10, 3, 4}), Picture(3, 4, kRed));
    // With the pivot at (20, 10), the flag covers x from 16 to 24 and y from 10 to 14: (23, 13) is
    // its upper right pixel, and (23, 14) lies just above it.
    EXPECT_EQ(PixelAt(23, 13), kBlue);
    EXPECT_EQ(PixelAt(23, 14), kBlack);

    flag->SetLocalScale({-1, 1, 1});
    EXPECT_EQ(PixelAt(23, 13), kRed);
}

TEST_F(SpriteTest, RequestsItsAtlasOnceAndWaitsForIt) {
    std::vector<SpriteAtlas::Answer> answers;
    SpriteAtlas::Requested().Add([&](const std::string& tag, SpriteAtlas::Answer answer) {
        EXPECT_EQ(tag, "Kit");
        answers.push_back(answer);
    });
    AddFlag();
    EXPECT_EQ(PixelAt(17, 11), kBlack);
    // A null answer must neither end the waiting nor lead to a second request. The same answer
    // function is called again below.
    answers.at(0)(nullptr);
    EXPECT_EQ(PixelAt(17, 11), kBlack);
    ASSERT_EQ(answers.size(), 1u);

    answers[0](Content::Load<SpriteAtlas>("Assets/Kit.spriteatlas"));
    EXPECT_EQ(PixelAt(17, 11), kRed);
}

TEST_F(SpriteTest, RequestsItsAtlasAgainAfterItWasUnloaded) {
    const Ref<Sprite> sprite = Content::Load<Sprite>("Assets/Kit/flag.png");
    const Ref<Texture> page = sprite->GetTexture();
    Destroy(Content::Load<SpriteAtlas>("Assets/Kit.spriteatlas"));
    RunFrame();

    EXPECT_FALSE(page);
    EXPECT_TRUE(sprite->GetTexture());
    // The borders are in units: 2 units are 4 pixels, so the inner part starts at (4 + 4) / 32 =
    // 0.25 and (4 + 2) / 16 = 0.375.
    EXPECT_EQ(sprite->InnerUv(), (Rect{0.25f, 0.375f, 0.25f, 0.25f}));
}

TEST_F(SpriteTest, PixelsAreReleasedAfterDrawingAndReloadedWhenNeeded) {
    AddFlag();
    ASSERT_EQ(PixelAt(17, 11), kRed);
    const Ref<Texture> page = Content::Load<Sprite>("Assets/Kit/flag.png")->GetTexture();
    atlasFile->sheet = {{Picture(32, 16, kGreen)}};
    EXPECT_EQ(page->Pixels(), Picture(32, 16, kGreen)) << "the pixels must be reloaded from the file";

    page->ReleasePixels();
    // A page of another size cannot stand in for the old one, so the result is an empty picture of
    // the former size.
    atlasFile->sheet = {{Picture(8, 8, kGreen)}};
    EXPECT_EQ(page->Pixels(), Picture(32, 16));
    EXPECT_TRUE(
        log.Contains("Failed to reload the pixels of Assets/Kit.spriteatlas: the file is missing or has changed"));
    EXPECT_EQ(PixelAt(17, 11), kRed) << "the graphics card still has the texture";
}

TEST_F(SpriteTest, APictureCanBeLoadedAsTextureAndAsSprite) {
    AddContent("Assets/Photo.png", AsText(PictureFile::EncodePng(Picture(6, 2, kGreen))));

    EXPECT_TRUE(Content::Load("Assets/Photo.png").As<Texture>());
    EXPECT_EQ(Content::Load<Sprite>("Assets/Photo.png")->Size(), (Vector2{6, 2}));
    EXPECT_EQ(Content::Load<Sprite>("Assets/Photo.png")->Name(), "Photo");
    EXPECT_EQ(Content::Load<Texture>("Assets/Kit/flag.png")->Pixels().At(8, 7), kBlue);
    EXPECT_FALSE(Content::Load<Material>("Assets/Photo.png"));
}

}  // namespace
