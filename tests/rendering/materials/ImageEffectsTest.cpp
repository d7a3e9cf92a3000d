/*
 * Tests two effects on UI images, an outline and a moving band of light, by comparing pixels of
 * the screen. All sprites come from one atlas that is red wherever no sprite lies, so reading
 * beyond a sprite becomes visible. The settings of an effect take hold only through ApplyEdits,
 * and then for all effects of its kind, which is why tests set the fields first, apply them and
 * run a frame. Several tests also disable or destroy an effect and check what remains.
 */
#include "engine/loop/Time.h"
#include "engine/ui/graphics/Image.h"
#include "rendering/materials/SpriteFlashLight.h"
#include "rendering/materials/SpriteOutline.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/UiTest.h"

namespace {

using testing::Not;

/// Images of 32 x 32 pixels in the middle row of the screen. Their sprites have 16 x 16 texels and red neighbours in
/// the atlas. Each sprite is blue, but its right quarter is transparent.
class ImageEffects : public UiTest {
protected:
    ImageEffects() : UiTest(128, 64) {
        LoadShippedBundles();
        Picture pixels(128, 64, kRed);
        for (const int left : kSpriteLefts) {
            // Clears 4 texels more than the sprite on each side, so that smoothing at its edge
            // does not mix in red. The blue pasted next ends 12 texels into the sprite, which
            // leaves the right quarter transparent.
            pixels.Paste(Picture(24, 24), left - 4, 20);
            pixels.Paste(Picture(16, 24, kBlue), left - 4, 20);
        }
        atlas = Texture::Create("Atlas", pixels, TextureFilter::Linear);
    }

    /// Image 0 covers the columns 16 to 47 of the screen, image 1 the columns 80 to 111.
    Ref<Image> AddImage(int which, SpriteBorder border = {}) {
        const Ref<Image> image = Show(R"({"name": "Image", "components": {"UiRect": {"size": [32, 32]}, "Image": {}}})")
                                     ->GetComponent<Image>();
        image->GetRect().SetAnchoredPosition({which == 0 ? -32.0f : 32.0f, 0});
        image->SetSprite(
            Sprite::Create("Sprite", atlas, {.area = {kSpriteLefts[which], 24, 16, 16}, .border = border}));
        return image;
    }

    Ref<SpriteOutline> AddGreenOutline(Image& image, float width) {
        const Ref<SpriteOutline> outline = image.Owner().AddComponent<SpriteOutline>();
        outline->color = kGreen.ToColor();
        outline->width = width;
        outline->ApplyEdits();
        RunFrame();
        return outline;
    }

    static constexpr int kSpriteLefts[] = {16, 96};
    Ref<Texture> atlas;
};

TEST_F(ImageEffects, OutlinesSurroundTheSpriteEvenOutsideTheRectAndShowNoNeighbours) {
    const Ref<Image> image = AddImage(0);
    RunFrame();
    // Taken before the effect is added. Disabling or destroying the outline must restore exactly
    // this picture.
    const Picture plain = Graphics::ReadScreen();
    const Ref<SpriteOutline> outline = AddGreenOutline(*image, 3);

    // A texel covers 2 pixels, so the width of 3 texels gives 6 pixels. The blue part spans the
    // columns 16 to 39, and the outline therefore 10 to 15 and 40 to 45. Column 47 is black
    // although it belongs to the image, because the outline follows the visible shape and not the
    // rect.
    for (const int x : {17, 28, 38}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kBlue)) << x;
    for (const int x : {11, 14, 41, 44}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kGreen)) << x;
    for (const int y : {11, 52}) EXPECT_THAT(PixelAt(28, y), LooksLike(kGreen)) << y;
    for (const int x : {2, 8, 47, 56, 70}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kBlack)) << x;
    for (const int y : {2, 8, 55}) EXPECT_THAT(PixelAt(28, y), LooksLike(kBlack)) << y;

    outline->intensity = 0.5f;
    outline->ApplyEdits();
    EXPECT_THAT(PixelAt(14, 32), LooksLike(Color32{0, 128, 0}));

    outline->SetEnabled(false);
    RunFrame();
    EXPECT_TRUE(Graphics::ReadScreen() == plain);
    outline->SetEnabled(true);
    RunFrame();
    EXPECT_THAT(PixelAt(14, 32), Not(LooksLike(kBlack)));
    DestroyNow(outline);
    RunFrame();
    EXPECT_TRUE(Graphics::ReadScreen() == plain);
}

TEST_F(ImageEffects, SlicedImagesKeepTheirShapeInsideAnOutline) {
    // The right border is the transparent quarter, which keeps its width of 4 pixels.
    AddGreenOutline(*AddImage(0, {.left = 4, .right = 4}), 3);
    // The transparent border takes only the last 4 pixels, so blue reaches column 43, where an
    // unsliced image would already show its outline. Within the borders a texel is one pixel,
    // which makes the outline 3 pixels wide instead of 6.
    EXPECT_THAT(PixelAt(42, 32), LooksLike(kBlue));
    for (const int x : {14, 45}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kGreen)) << x;
    for (const int x : {11, 49}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kBlack)) << x;
}

TEST_F(ImageEffects, ValuesAreAppliedByApplyEditsToAllEffectsOfTheKind) {
    const Ref<Image> image = AddImage(1);
    const Ref<SceneObject> elsewhere = SceneObject::Create("Elsewhere");
    // Keeps the effect from starting before its image is assigned. It may then decorate an image
    // on another object.
    elsewhere->SetActive(false);
    const Ref<SpriteOutline> unedited = elsewhere->AddComponent<SpriteOutline>();
    unedited->m_Image = image;
    unedited->color = kRed.ToColor();
    elsewhere->SetActive(true);
    RunFrame();
    // The outline is white, not red, because its colour was assigned but not applied.
    EXPECT_THAT(PixelAt(78, 32), LooksLike(kWhite));

    AddGreenOutline(*AddImage(0), 3);
    // Column 75 is 5 pixels left of image 1, which has only the unedited outline. It turns green
    // and wide because the edit was applied on image 0.
    EXPECT_THAT(PixelAt(75, 32), LooksLike(kGreen));

    // Applying an effect that has no image must neither log an error nor change the values used by
    // the others.
    SceneObject::Create("No image")->AddComponent<SpriteOutline>()->ApplyEdits();
    EXPECT_THAT(PixelAt(75, 32), LooksLike(kGreen));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(ImageEffects, FlashLightsMoveAcrossTheVisibleSpriteIndependentOfItsAtlasPosition) {
    const Ref<SpriteFlashLight> sweep = AddImage(0)->Owner().AddComponent<SpriteFlashLight>();
    AddImage(1)->Owner().AddComponent<SpriteFlashLight>();
    sweep->angle = 90;
    sweep->flashTime = 1.5f;
    // Counted from the present game time, so that the first light begins one second from now.
    sweep->delayTime = static_cast<float>(Time::GameSeconds()) + 1;
    sweep->ApplyEdits();
    RunFrame();
    const Picture unlit = Graphics::ReadScreen();
    const auto expectLightAt = [](int column, std::initializer_list<int> darkColumns) {
        // Both images must show the light in the same column, although their sprites lie at
        // different places in the atlas.
        for (const int left : {16, 80}) {
            EXPECT_GT(PixelAt(left + column, 32).r, 180) << left;
            for (const int dark : darkColumns) EXPECT_EQ(PixelAt(left + dark, 32).r, 0) << left + dark;
        }
    };
    EXPECT_THAT(PixelAt(20, 32), LooksLike(kBlue));

    // The band's centre moves by one sprite width per second, starting a quarter before the left edge.
    RunSeconds(1.4 - kFrameSeconds);
    expectLightAt(4, {-2, 16, 22});
    RunSeconds(0.5);
    expectLightAt(20, {4, 26});
    RunSeconds(1);
    // The light has now been due for 1.9 seconds, longer than its flashTime of 1.5, so the images
    // are plain again until the next pass.
    EXPECT_TRUE(Graphics::ReadScreen() == unlit);
    RunSeconds(2);
    expectLightAt(4, {20});

    // The light on image 1 must go on, even though its settings were applied through the effect
    // that is now disabled.
    sweep->SetEnabled(false);
    RunFrame();
    EXPECT_THAT(PixelAt(20, 32), LooksLike(kBlue));
    EXPECT_THAT(PixelAt(84, 32), Not(LooksLike(kBlue)));
}

}  // namespace
