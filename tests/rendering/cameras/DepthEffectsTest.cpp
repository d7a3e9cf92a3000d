/*
 * Renders water and mist over dark strips at known heights and compares single pixels, to test
 * effects that depend on the depth of the scene or on the camera's position. SeenFromAbove sets up
 * the camera and the geometry; PondFromAbove adds four strips, a water surface and the sea
 * component. With 8 pixels per unit, the strips' centres are at the columns 8, 24, 40 and 56.
 * Changes to components and transforms are given a frame or a new picture before their effect is
 * measured.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Primitives.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "rendering/cameras/EnableCameraDepth.h"
#include "rendering/cameras/SightCameraSync.h"
#include "rendering/materials/BGFXSea.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

/// The main camera looks straight down on the square from (0, 0, 0) to (8, 0, 8), with 8 pixels per unit.
class SeenFromAbove : public DrawingTest {
protected:
    static constexpr Color32 kDeepWater{123, 192, 232};

    SeenFromAbove() {
        OpenShippedBundles();
        camera->Owner().SetTag(std::string(Camera::kMainTag));
        camera->Owner().SetPosition({4, 10, 4});
        camera->Owner().SetEulerAngles({90, 0, 0});
        camera->anchoredAtCorner = false;
        // This is half the height of the view, so 8 units are visible from top to bottom. The
        // ground is 10 units away, halfway to the far plane.
        camera->orthographicSize = 4;
        camera->farClip = 20;
    }

    /// A dark strip, 2 units wide, from south to north, with its upper side at height `top`.
    static void AddStrip(float left, float top, int layer) {
        const Ref<SceneObject> strip = Primitives::Create(Primitives::Shape::Cube, "Strip");
        strip->SetLayer(layer);
        // The position is the cube's centre: one unit right of its left side, and half its height
        // of 1 below its top.
        strip->SetPosition({left + 1, top - 0.5f, 4});
        strip->SetLocalScale({2, 1, 8});
        const Ref<Material> dark = Material::Create(Shader::Find("Lit/Solid"));
        dark->SetColor(Material::kMainColor, kBlack.ToColor());
        strip->GetComponent<MeshRenderer>()->SetSharedMaterial(dark);
    }

    /// A horizontal plane at y = 0 that is larger than the view.
    static Ref<MeshRenderer> AddSheet(std::string_view shader) {
        const Ref<MeshRenderer> sheet = SceneObject::Create("Sheet")->AddComponent<MeshRenderer>();
        const std::array corners = QuadOf({-20, -20, 40, 40}, {0, 0, 1, 1});
        sheet->mesh = Mesh::Create("Sheet");
        sheet->mesh->SetVertices({corners.begin(), corners.end()});
        sheet->mesh->SetIndices({0, 1, 2, 2, 3, 0});
        // Turns the upright quad flat, so that it lies at y = 0 facing the camera.
        sheet->Owner().SetEulerAngles({90, 0, 0});
        sheet->SetSharedMaterial(Material::Create(Shader::Find(shader)));
        return sheet;
    }

    /// The column of the highlight: an average, weighted by how much brighter a pixel is than deep water.
    static float GlintColumn() {
        // Only the red channel is weighed, and darker pixels count as zero instead of pulling the
        // average away. At least one pixel must be brighter than deep water, or the division
        // yields no number.
        const Picture screen = Graphics::ReadScreen();
        float sum = 0;
        float moment = 0;
        for (int y = 0; y < screen.Height(); ++y) {
            for (int x = 0; x < screen.Width(); ++x) {
                const auto light = static_cast<float>(std::max(screen.At(x, y).r - kDeepWater.r, 0));
                sum += light;
                moment += light * static_cast<float>(x);
            }
        }
        return moment / sum;
    }
};

class PondFromAbove : public SeenFromAbove {
protected:
    PondFromAbove() {
        // The first three strips lie ever deeper below the water at y = 0. The fourth is as
        // shallow as the first but on layer 0, to show that the layer decides whether a strip
        // counts.
        AddStrip(0, -0.02f, 30);
        AddStrip(2, -0.28f, 30);
        AddStrip(4, -2, 30);
        AddStrip(6, -0.02f, 0);
        // The x of 100 is far outside the view, which ends at 8, so that no highlight disturbs the
        // measured colours.
        AddSheet("Materials/Pond")->SharedMaterial()->SetVector("_LightDir", {100, 4, 0, 0});
        sea = camera->Owner().AddComponent<BGFXSea>();
    }

    Ref<BGFXSea> sea;
};

TEST_F(PondFromAbove, ShallowWaterAndFoamAreDrawnAboveNearObjectsOfTheMasksLayers) {
    sea->depthShader = Shader::Find("Materials/SeaDepth");
    // From left to right: foam at a depth of 0.02, a mixture at 0.28, and plain deep water at 2.
    // The last strip is shallow, but its layer is not in the mask.
    EXPECT_THAT(PixelAt(8, 32), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(24, 32), LooksLike(Color32{131, 183, 195}));
    EXPECT_THAT(PixelAt(40, 32), LooksLike(kDeepWater));
    EXPECT_THAT(PixelAt(56, 32), LooksLike(kDeepWater));

    // The depth map keeps its old size, but must still match the picture.
    Screen::SetNativeSize(128, 64);
    // The view is now 16 units wide and starts at x = -4. Column 28 is x = -0.5, just left of the
    // first strip, and column 36 is x = 0.5, on it. A map still laid out for the old view would
    // put the foam elsewhere.
    EXPECT_THAT(PixelAt(28, 32), LooksLike(kDeepWater));
    EXPECT_THAT(PixelAt(36, 32), LooksLike(kWhite));
    EXPECT_EQ(Material::Globals().GetTexture("_DepthMap")->Width(), 64);

    // Disabling must remove the foam as well as the helper camera. Enabling again creates a map of
    // the current screen width, 128.
    sea->SetEnabled(false);
    RunFrame();
    EXPECT_THAT(PixelAt(36, 32), LooksLike(kDeepWater));
    EXPECT_FALSE(Scenes::Find("celCamera"));

    sea->SetEnabled(true);
    EXPECT_THAT(PixelAt(36, 32), LooksLike(kWhite));
    EXPECT_EQ(Material::Globals().GetTexture("_DepthMap")->Width(), 128);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(PondFromAbove, WithoutADepthShaderThereIsNoDepthMap) {
    // The component is enabled here, but its depthShader was never set, so even the shallowest
    // strip looks like deep water.
    EXPECT_THAT(PixelAt(8, 32), LooksLike(kDeepWater));
    EXPECT_FALSE(Material::Globals().GetTexture("_DepthMap"));
}

TEST_F(SeenFromAbove, MistFadesNearTheGroundIfTheCameraHasADepthTexture) {
    AddStrip(0, -0.01f, 0);
    AddStrip(2, -0.75f, 0);
    AddStrip(4, -2, 0);
    AddSheet("Materials/Mist");
    // Without a depth texture the mist is equally white everywhere, whatever lies beneath it.
    for (const int x : {8, 24, 40}) EXPECT_THAT(PixelAt(x, 32), LooksLike(kWhite)) << x;

    camera->Owner().AddComponent<EnableCameraDepth>();
    RunFrame();
    // With depth, the mist vanishes 0.01 above a surface, is half opaque at 0.75 and is complete
    // at 2.
    EXPECT_THAT(PixelAt(8, 32), LooksLike(kBlack));
    EXPECT_THAT(PixelAt(24, 32), LooksLike(Color32{128, 128, 128}));
    EXPECT_THAT(PixelAt(40, 32), LooksLike(kWhite));
}

TEST_F(SeenFromAbove, HighlightsMoveWithTheCameraOnlyIfSynchronised) {
    const Ref<MeshRenderer> pond = AddSheet("Materials/Pond");
    const Ref<Material> water = pond->SharedMaterial();
    water->SetVector("_LightDir", {4, 4, 4, 0});
    const Ref<SightCameraSync> sync = pond->Owner().AddComponent<SightCameraSync>();
    EXPECT_NEAR(GlintColumn(), 32, 2);

    camera->Owner().SetPosition({7, 15, 2});
    RunFrames(2);
    // x and z follow the camera while y keeps its 4. The highlight therefore stays in the middle
    // of the picture, at column 32.
    EXPECT_EQ(water->GetVector("_LightDir"), (Vector4{7, 4, 2, 0}));
    EXPECT_NEAR(GlintColumn(), 32, 2);

    sync->SetEnabled(false);
    camera->Owner().SetPosition({9, 15, 2});
    RunFrame();
    sync->SetEnabled(true);
    RunFrame();
    // The camera moved to x = 9 while the component was disabled, and enabling it does not catch
    // up. The light stays behind on the left, and the highlight with it.
    EXPECT_NEAR(GlintColumn(), 19, 2);
}

TEST_F(SeenFromAbove, ComponentsOnTheWrongObjectLogOneError) {
    const Ref<SceneObject> bare = SceneObject::Create("Bare");
    for (const char* component : {"BGFXSea", "SightCameraSync", "EnableCameraDepth"}) bare->AddComponent(component);
    // Several frames show that the error is logged once and not repeated in every frame.
    RunFrames(3);
    EXPECT_THAT(log.Errors(), testing::ElementsAre("BGFXSea: Bare has no camera.",
                                                   "SightCameraSync: Bare has no mesh renderer with a material.",
                                                   "EnableCameraDepth: Bare has no camera."));
}

}  // namespace
