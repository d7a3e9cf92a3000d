/*
 * Checks a component that scrolls a sprite's texture and one that turns an object, by running
 * simulated time and then reading pixels, material offsets or angles. The scrolling tests share a
 * fixture whose patch fills a 64 by 64 area and stays inactive during setup. A test first sets the
 * animation's fields and then activates the owner, so the component starts with those values. The
 * shared material is kept at hand to show that the animation leaves it alone.
 */
#include "engine/loop/Time.h"
#include "rendering/materials/Rotate.h"
#include "rendering/materials/UVAnimation.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

/// The screen shows a texture whose left half is red and whose right half is blue.
class ScrollingTexture : public DrawingTest {
protected:
    ScrollingTexture() {
        OpenShippedBundles();
        Picture halves(2, 1, kRed);
        halves.At(1, 0) = kBlue;
        shared = Material::Create(Shader::Find("Materials/Scrolling"));
        patch = AddPatch({0, 0, 64, 64}, kWhite);
        patch->sprite = Sprite::Create("Halves", Texture::Create("Halves", halves, TextureFilter::Nearest),
                                       {.area = {0, 0, 2, 1}, .pivot = {}, .pixelsPerUnit = 1});
        patch->Owner().SetLocalScale({32, 64, 1});
        patch->SetSharedMaterial(shared);
        // The owner must be inactive before the animation is added, otherwise the component could
        // start before a test has set its fields.
        patch->Owner().SetActive(false);
        animation = patch->Owner().AddComponent<UVAnimation>();
    }

    Ref<Material> shared;
    Ref<SpriteRenderer> patch;
    Ref<UVAnimation> animation;
};

TEST_F(ScrollingTexture, ScrollsItsOwnMaterialWhileEnabled) {
    animation->uvOffsetSpeed = {0.6f, -0.6f};
    patch->Owner().SetActive(true);
    EXPECT_THAT(PixelAt(8, 32), LooksLike(kRed));
    // The offset wraps at one and keeps the sign of the speed: 0.6, 1.2, 1.8 and 2.4 become 0.6,
    // 0.2, 0.8 and 0.4, while y runs through the same values below zero.
    for (const float offset : {0.6f, 0.2f, 0.8f, 0.4f}) {
        RunSeconds(1);
        EXPECT_NEAR(patch->SharedMaterial()->TextureOffset().x, offset, 1e-3f);
        EXPECT_NEAR(patch->SharedMaterial()->TextureOffset().y, -offset, 1e-3f);
        // Pixel 2 lies at about 0.04 of the width. With offset 0.4 it samples 0.44, still red,
        // whereas a pixel further right, such as 8, would already sample 0.53 and be blue.
        EXPECT_THAT(PixelAt(2, 32), LooksLike(offset < 0.5f ? kRed : kBlue)) << offset;
        EXPECT_THAT(PixelAt(34, 32), LooksLike(offset < 0.5f ? kBlue : kRed)) << offset;
    }
    EXPECT_EQ(shared->TextureOffset(), Vector2());

    // At this speed half a second would move the texture by 0.3, so an unchanged picture shows
    // that disabling stops the scrolling and keeps the offset reached.
    const Picture before = Graphics::ReadScreen();
    animation->SetEnabled(false);
    RunSeconds(0.5);
    EXPECT_TRUE(Graphics::ReadScreen() == before);

    const Ref<Material> own = patch->SharedMaterial();
    DestroyNow(animation);
    // The component owns the material it put on the renderer and takes it along when destroyed;
    // the shared one must survive.
    EXPECT_FALSE(own);
    EXPECT_TRUE(shared);
}

TEST_F(ScrollingTexture, StartsWithItsTilingOffsetAndTint) {
    animation->uvDefaultTiling = {2, 1};
    animation->uvDefaultOffset = {0.5f, 0};
    animation->matDefaultColor = {0.5f, 1, 1};
    patch->Owner().SetActive(true);
    RunSeconds(1);
    // Pixel 8 samples 0.13 * 2 + 0.5 = 0.77, which is blue, and pixel 24 samples 0.38 * 2 + 0.5 =
    // 1.27, which wraps to red. The tint halves red to 128 and leaves blue unchanged.
    for (const int x : {8, 40}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kBlue)) << x;
    for (const int x : {24, 56}) EXPECT_THAT(PixelAt(x, 32), LooksLike(Color32{128, 0, 0})) << x;
}

TEST_F(ScrollingTexture, PausesWithTheGameOnlyIfPauseTimerIsSet) {
    animation->uvOffsetSpeed = {0.25f, 0};
    patch->Owner().SetActive(true);
    Time::SetScale(0);
    RunSeconds(1);
    animation->pauseTimer = true;
    RunSeconds(1);
    // One second at 0.25 counts although the game's time stands still. The second one, with
    // pauseTimer set, adds nothing; otherwise the offset would be 0.5.
    EXPECT_NEAR(patch->SharedMaterial()->TextureOffset().x, 0.25f, 1e-3f);
}

TEST_F(ScrollingTexture, UsesTheLastMaterialForHighIndicesAndIsDisabledWithoutRenderer) {
    patch->SetMoreMaterials({shared});
    animation->matIndex = 5;
    animation->uvDefaultOffset = {0.5f, 0};
    patch->Owner().SetActive(true);
    RunFrame();
    // The index is corrected in the field itself: with two materials, 5 becomes 1, and material 0
    // keeps its offset.
    EXPECT_EQ(animation->matIndex, 1);
    EXPECT_EQ(patch->SharedMaterial(0)->TextureOffset().x, 0);
    EXPECT_EQ(patch->SharedMaterial(1)->TextureOffset().x, 0.5f);

    EXPECT_FALSE(SceneObject::Create("Bare")->AddComponent<UVAnimation>()->Enabled());
}

using Spinning = EngineTest;

TEST_F(Spinning, RotatesAboutTheVerticalAxisFromTheInitialRotation) {
    const Ref<SceneObject> vane = Build(R"({"name": "Vane", "rotation": [20, 330, 0], "components": {"Rotate": {}}})");
    RunSeconds(0.5);
    // Half a second adds 50 degrees to the yaw, so 330 becomes 380, which reads as 20. The pitch
    // of 20 must not change.
    EXPECT_LT(Distance(vane->EulerAngles().XY(), Vector2{20, 20}), 0.01f);
}

}  // namespace
