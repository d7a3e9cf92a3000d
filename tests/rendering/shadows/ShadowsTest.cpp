/*
 * Checks four ways of drawing shadows by comparing screen pixels. One scene serves them all: a
 * technique's component is added disabled, configured, then enabled, and after a frame the shadow
 * must appear where the sun's direction puts it. Because the ground is white and lit by ambient
 * light alone, a pixel that is neither white nor part of a caster comes from a shadow. Further
 * tests cover switching off, soft edges, cameras that follow a target and the projection matrix of
 * planar shadows.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Primitives.h"
#include "engine/object/Census.h"
#include "engine/scene/Scenes.h"
#include "rendering/shadows/CustomSelfShadow.h"
#include "rendering/shadows/CustomSelfShadowForCamera.h"
#include "rendering/shadows/PlanarShadow.h"
#include "rendering/shadows/TeskShadow.h"
#include "tests/support/DrawingTest.h"

namespace {

enum class Technique { Self, ForCamera, Tesk, Planar };

/// White ground seen from above: x and z in the world are x and y on the screen. About ten units above it are two
/// overlapping slabs and a sprite whose right half is transparent. The sun shines at an angle of 45 degrees, so the
/// shadows are about ten units further up.
class ShadowsTest : public DrawingTest {
protected:
    // The mask of layer 1, to which the slabs and the figure are moved. The ground stays outside
    // it.
    static constexpr int kCasters = 1 << 1;

    ShadowsTest() {
        camera->Owner().SetPosition({0, 50, 0});
        camera->Owner().SetEulerAngles({90, 0, 0});
        // The box is one unit high and its middle is at -0.5, so the ground's surface lies at
        // height 0.
        AddBox({32, -0.5f, 32}, {64, 1, 64});
        casters = {AddBox({16, 10, 20}, {8, 0.2f, 6}), AddBox({20, 11, 19}, {8, 0.2f, 6}), AddFigure()};
        for (const Ref<Renderer>& caster : casters) caster->Owner().SetLayer(1);
        // The light has no intensity and serves for its direction; the white ambient light keeps
        // the ground evenly white.
        sun = Build(R"({"components": {"Light": {"intensity": 0}, "AmbientLight": {"color": "#FFFFFF"}}})");
        ShineFrom(0);
    }

    static Ref<Renderer> AddBox(Vector3 middle, Vector3 size) {
        const Ref<SceneObject> box = Primitives::Create(Primitives::Shape::Cube, "Box");
        box->SetPosition(middle);
        box->SetLocalScale(size);
        return box->GetComponent<MeshRenderer>();
    }

    static Ref<Renderer> AddFigure() {
        Picture halfClear(16, 8);
        halfClear.Paste(Picture(8, 8, kRed), 0, 0);
        const Ref<SpriteRenderer> figure = SceneObject::Create("Figure")->AddComponent<SpriteRenderer>();
        figure->sprite = Sprite::Create("Figure", Texture::Create("Figure", halfClear),
                                        {.area = halfClear.Area(), .pixelsPerUnit = 1});
        figure->SetSharedMaterial(Material::Create(Shader::Find("Shadow/Figure")));
        figure->Owner().SetPosition({44, 10, 20});
        figure->Owner().SetEulerAngles({90, 0, 0});
        return figure;
    }

    void ShineFrom(float yaw) {
        sun->SetEulerAngles({45, yaw, 0});
        // Placed 50 units back from the middle of the ground, so that the middle lies halfway
        // through the depth of 100 that the techniques are given.
        sun->SetPosition(Vector3{32, 0, 32} - sun->Forward() * 50);
    }

    // The settings can then be completed before a test enables the component. For self shadows
    // this matters because one enabled without its shader has no effect.
    template <class Kind>
    Ref<Kind> AddDisabled(SceneObject& owner) {
        const Ref<Kind> component = owner.AddComponent<Kind>();
        component->SetEnabled(false);
        return component;
    }

    Ref<SelfShadow> Configured(Ref<SelfShadow> shadow) {
        shadow->shadowsDepthShader = Shader::Find("Shadow/Depth");
        shadow->orthographicSize = 48;
        shadow->farClipPlane = 100;
        shadow->Intensity = 0.3f;
        return shadow;
    }

    /// Adds the technique's component without enabling it.
    Ref<Component> Add(Technique technique) {
        if (technique == Technique::Self) return Configured(AddDisabled<CustomSelfShadow>(*sun));
        // This technique takes its light as a field, since its component sits on the camera, and
        // restricts the casters with a mask.
        if (technique == Technique::ForCamera) {
            const auto shadow = AddDisabled<CustomSelfShadowForCamera>(camera->Owner());
            shadow->mainLight = sun->GetComponent<Light>();
            shadow->ShadowRenderMask = kCasters;
            return Configured(shadow);
        }
        // The camera layer mask 2 is the same layer as kCasters, and the alpha 0x4D of the shadow
        // colour is about 0.3, like the intensity of the self shadows.
        if (technique == Technique::Tesk) {
            return Build(
                       R"({"components": {"Camera": {"enabled": false}, "TeskShadow": {"enabled": false, "Size": 48, "Depth": 100,
                "CameraLayerMask": 2, "ProjectorLayerMask": 1, "ShadowColor": "#1D4A4A4D"}}})",
                       sun)
                ->GetComponent<TeskShadow>();
        }
        // Here the casters draw their own flattened shadows through a second material; the
        // component supplies the global projection matrix for it.
        const auto shadow = AddDisabled<PlanarShadow>(*sun);
        shadow->receiverPlaneGameObj = SceneObject::Create("Plane");
        shadow->targetLight = sun->GetComponent<Light>();
        for (const Ref<Renderer>& caster : casters)
            caster->SetMoreMaterials({Material::Create(Shader::Find("Shadow/Planar"))});
        return shadow;
    }

    std::vector<Ref<Renderer>> casters;
    Ref<SceneObject> sun;
};

// White under 30 percent of the colour 1D4A4A: 0.7 * 255 + 0.3 * 29 = 187 for red and 0.7 * 255 +
// 0.3 * 74 = 201 for green and blue.
constexpr Color32 kShadedWhite{187, 201, 201};

class EachShadowTest : public ShadowsTest, public testing::WithParamInterface<Technique> {};

TEST_P(EachShadowTest, HasTheShapeOfItsCastersAndMovesWithTheSun) {
    Add(GetParam())->SetEnabled(true);
    RunFrame();
    // At 45 degrees a shadow moves by the caster's height: the lower slab from z 20 to 30, the
    // upper one from 19 + 11 to 30. The lower covers x 12 to 20 and the upper 16 to 24, so 13 is
    // under one and 18 under both.
    EXPECT_THAT(PixelAt(13, 30), LooksLike(kShadedWhite)) << "the shadow of one slab";
    // Overlapping shadows must not darken the ground twice.
    EXPECT_THAT(PixelAt(18, 30), LooksLike(kShadedWhite)) << "the shadow of both slabs";
    EXPECT_THAT(PixelAt(40, 30), LooksLike(kShadedWhite)) << "the shadow of the figure";
    EXPECT_EQ(PixelAt(48, 30), kWhite) << "the figure's transparent half has no shadow";
    EXPECT_EQ(PixelAt(40, 20), kRed) << "the figure itself";
    // The shadows end at about z 34. Rows from 38 on must be pure white, otherwise the ground
    // would be shading itself.
    EXPECT_THAT(Graphics::ReadScreen({0, 38, 64, 26}).Pixels(), testing::Each(kWhite)) << "open ground has no stripes";

    // The sun now shines the other way, so the lower slab's shadow moves from z 30 to 20 - 10 =
    // 10.
    ShineFrom(180);
    RunFrame();
    EXPECT_EQ(PixelAt(13, 30), kWhite);
    EXPECT_THAT(PixelAt(13, 10), LooksLike(kShadedWhite));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, EachShadowTest,
                         testing::Values(Technique::Self, Technique::ForCamera, Technique::Tesk, Technique::Planar));

class SwitchedShadowTest : public EachShadowTest {};

TEST_P(SwitchedShadowTest, CastsNoShadowAndReleasesItsTexturesWhenDisabled) {
    const Picture without = Graphics::ReadScreen();
    const Ref<Component> shadow = Add(GetParam());
    const auto onAndOff = [&] {
        shadow->SetEnabled(true);
        RunFrame();
        EXPECT_NE(Graphics::ReadScreen(), without);
        shadow->SetEnabled(false);
        RunFrame();
        EXPECT_EQ(Graphics::ReadScreen(), without);
        return CountLivingAssets();
    };
    // The first cycle may create assets that remain for later use, so its result is the baseline.
    // A second cycle must not add to it.
    const auto alive = onAndOff();
    EXPECT_EQ(onAndOff(), alive);
}

INSTANTIATE_TEST_SUITE_P(, SwitchedShadowTest, testing::Values(Technique::Self, Technique::ForCamera, Technique::Tesk));

TEST_F(ShadowsTest, DisablingOneOfTwoSelfShadowsKeepsTheOther) {
    const Ref<Component> kept = Add(Technique::ForCamera);
    kept->SetEnabled(true);
    RunFrame();
    const Picture alone = Graphics::ReadScreen();
    // This component has no depth shader and its camera is disabled. Switching it on and off must
    // not remove the shared shader state that the first one relies on.
    const Ref<Component> second = AddDisabled<CustomSelfShadowForCamera>(Camera::CreateDisabled("Other")->Owner());
    second->SetEnabled(true);
    second->SetEnabled(false);
    RunFrame();
    EXPECT_EQ(Graphics::ReadScreen(), alone);
}

TEST_F(ShadowsTest, SelfShadowsFallOnOtherCastersAndCanHaveSoftEdges) {
    // The top of this box is at height 4, where the lower slab's shadow has moved by 10 - 4 = 6
    // and covers z 23 to 29. The pixel at 14, 27 checks that it falls on the box and not just on
    // the ground.
    AddBox({14, 2, 28}, {2, 4, 2});
    const Ref<SelfShadow> shadow = Add(Technique::Self).As<SelfShadow>();
    shadow->SetEnabled(true);
    RunFrame();
    // The resolution is changed between disabling and enabling, so that the shadow map is created
    // again with the new size.
    shadow->SetEnabled(false);
    shadow->LightMapResolution = 96;
    shadow->SetEnabled(true);
    const auto halfShaded = [&] {
        RunFrame();
        // Counts greens strictly between the full shade of 201 and white, around a corner of the
        // figure's shadow. The margins keep rounding differences from counting as soft pixels.
        return std::ranges::count_if(Graphics::ReadScreen({34, 24, 12, 12}).Pixels(),
                                     [](Color32 pixel) { return pixel.g > 207 && pixel.g < 249; });
    };
    EXPECT_EQ(halfShaded(), 0);
    EXPECT_THAT(PixelAt(14, 27), LooksLike(kShadedWhite));

    // Unlike the resolution, this is changed while the component is enabled and must take effect
    // in the next frame.
    shadow->ONPCF = true;
    EXPECT_GT(halfShaded(), 10);
    EXPECT_EQ(Material::Globals().GetFloat("_shadowMapSize"), 96);
    EXPECT_THAT(Graphics::ReadScreen({0, 40, 64, 24}).Pixels(), testing::Each(kWhite));
}

TEST_F(ShadowsTest, SelfShadowsWithoutShaderHaveNoEffect) {
    const Picture without = Graphics::ReadScreen();
    sun->AddComponent<CustomSelfShadow>();
    RunFrame();
    // Without a depth shader neither the global shader values nor the helper camera may be
    // created.
    EXPECT_FALSE(Material::Globals().FindArray("_depthV"));
    EXPECT_FALSE(Scenes::Find("shadowsCam"));
    EXPECT_EQ(Graphics::ReadScreen(), without);
}

TEST_F(ShadowsTest, TheShadowCameraFollowsItsTargetWithAConstantOffset) {
    const Ref<TeskShadow> shadow = Add(Technique::Tesk).As<TeskShadow>();
    const Vector3 start = sun->Position();
    shadow->followTarget = SceneObject::Create("Walker");
    shadow->SetEnabled(true);
    // The sun moves away after the start, which must not matter: the shadow camera keeps its first
    // distance to the target, so moving the target by 3, 0, 4 moves the camera by the same amount.
    sun->SetPosition({});
    shadow->followTarget->SetPosition({3, 0, 4});
    RunFrame();
    EXPECT_LT((shadow->Owner().Position() - start - Vector3{3, 0, 4}).Length(), 0.001f);
}

TEST_F(ShadowsTest, PlanarShadowsTreatPointLightsAsDirectionsAndRejectSpots) {
    const Ref<PlanarShadow> shadow = Add(Technique::Planar).As<PlanarShadow>();
    shadow->SetEnabled(true);
    shadow->receiverPlaneGameObj->SetPosition({0, 1, 0});
    shadow->targetLight->kind = LightKind::Point;
    sun->SetPosition({10, 10, 0});
    const auto flattened = [&] {
        RunFrame();
        return Material::Globals().GetMatrix("_PlanarShadowProjectionMatrix").ProjectPoint({5, 3, 7});
    };
    // The direction runs from the light at 10, 10, 0 to the origin, so x falls by as much as y.
    // From height 3 to the plane at 1 the point loses 2, and x goes from 5 to 3. True rays from
    // the light's position would end at about 3.57. The additional 0.001 lifts the shadow above
    // the plane.
    EXPECT_EQ(flattened(), (Vector3{3, 1.001f, 7}));

    shadow->targetLight->kind = LightKind::Spot;
    // Treated as a direction, this position would leave x at 5. The unchanged result shows that a
    // spot light keeps the previous matrix.
    sun->SetPosition({0, 10, 0});
    EXPECT_EQ(flattened(), (Vector3{3, 1.001f, 7}));
    EXPECT_EQ(log.Count("Only point and directional light supported"), 1);
}

}  // namespace
