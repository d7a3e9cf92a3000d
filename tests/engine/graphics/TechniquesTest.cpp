// Features of shaders, cameras and lights.

#include "engine/graphics/GroundShadows.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Projector.h"
#include "engine/scene/Scenes.h"
#include "tests/support/DrawingTest.h"

namespace {

// The tests write their shaders in place, draw simple shapes with them and compare single pixels.
// Expected values are mostly plain arithmetic on the numbers in the shader, scaled to 255.
class TechniquesTest : public DrawingTest {
protected:
    static Ref<Material> MaterialOf(std::string_view code) { return Material::Create(*Shader::Create("Test", code)); }

    static Ref<Material> Flat(Color32 color, std::string pragmas = "") {
        const Ref<Material> material = MaterialOf(pragmas + "\nuniform vec4 _Color;\nvec4 Shade() { return _Color; }");
        material->SetColor("_Color", color.ToColor());
        return material;
    }

    /// A rectangle in front of the camera. The upper left triangle is sub-mesh 0, the lower right one is sub-mesh 1.
    static Ref<MeshRenderer> AddWall(const Rect& area, float z, Ref<Material> material) {
        const auto quad = QuadOf(area, {});
        const Ref<MeshRenderer> wall = SceneObject::Create("Wall")->AddComponent<MeshRenderer>();
        wall->mesh = Mesh::Create("Wall");
        wall->mesh->SetVertices({quad.begin(), quad.end()});
        // Both triangles share the diagonal between corners 2 and 0. Tests that set a single
        // material expect it on both sub-meshes.
        wall->mesh->SetIndices({0, 1, 2});
        wall->mesh->SetIndices({2, 3, 0}, Topology::Triangles, 1);
        wall->mesh->ComputeNormals();
        wall->SetSharedMaterial(material);
        wall->Owner().SetPosition({0, 0, z});
        return wall;
    }

    // Errors in shaders are logged while drawing and the object is skipped. Without this check, a
    // shader that does not compile could pass wherever black is expected.
    void TearDown() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }
};

TEST_F(TechniquesTest, VertexShadersReadMatricesIntegersAndArrays) {
    const Ref<Material> material = MaterialOf(R"(
        #pragma vertex
        uniform mat4 _Shift;
        uniform int _Chosen;
        uniform vec4 _Paints[3];
        uniform float _Shares[3];
        VARYING vec3 paint;
        #ifdef VERTEX
        void Move() {
            worldPosition = (_Shift * vec4(worldPosition, 1.0)).xyz;
            paint = _Paints[_Chosen].rgb * _Shares[_Chosen];
        }
        #else
        vec4 Shade() { return vec4(paint, 1.0); }
        #endif)");
    AddPatch({0, 0, 8, 8}, kWhite)->SetSharedMaterial(material);
    // The arrays deliberately differ in length from the declared 3: two paints are set here and
    // four shares below, the latter for all materials at once.
    material->SetVectors("_Paints", std::array{Vector4{1, 0, 0}, Vector4{0, 1, 0}});
    Material::Globals().SetFloats("_Shares", std::array{1.0f, 0.5f, 1.0f, 1.0f});
    // Neither _Shift nor _Chosen is set yet. The patch stays in place and takes paint 0, so an
    // unset matrix must act as the identity and an unset integer as 0.
    EXPECT_EQ(PixelAt(4, 4), kRed);

    material->SetMatrix("_Shift", Matrix4::Compose({20, 0, 0}, {}, Vector3::One()));
    material->SetInt("_Chosen", 1);
    EXPECT_EQ(PixelAt(4, 4), kBlack);
    // The patch has moved by 20 and uses paint 1 with share 0.5: 255 * 0.5 rounds to 128.
    EXPECT_THAT(PixelAt(24, 4), LooksLike(Color32{0, 128, 0}));
}

TEST_F(TechniquesTest, VectorUniformsHaveTheirInitializersAsDefaults) {
    // A vec3 is returned as a Vector4 whose last component is 0. The code has no Shade function,
    // as the material is not drawn.
    EXPECT_EQ(MaterialOf("uniform vec3 _Way = vec3(1.0, 2.0, 3.0);")->GetVector("_Way"), (Vector4{1, 2, 3, 0}));
}

TEST_F(TechniquesTest, AReplacementDrawsOnlyRenderersWithAMatchingTag) {
    AddWall({0, 0, 8, 8}, 0, Flat(kWhite, "#pragma tag Kind Wood"));
    AddWall({8, 0, 8, 8}, 0, Flat(kBlue, "#pragma tag Kind Stone"));
    AddWall({16, 0, 8, 8}, 0, Flat(kWhite, "#pragma tag Kind Glass"));
    AddWall({24, 0, 8, 8}, 0, Flat(kWhite));
    // The value of the tag Kind selects the pass. Wood turns red although its material is white,
    // which proves the replacement; Stone stays blue, which proves that the original material's
    // colour is still read. Glass is not listed and the last wall has no tag, so both vanish.
    camera->replacement = {*Shader::Create("Kinds", R"(
        #pragma replaces Wood Stone
        uniform vec4 _Color;
        vec4 Shade() { return PASS == Wood ? vec4(1.0, 0.0, 0.0, 1.0) : _Color; })"),
                           "Kind"};

    EXPECT_THAT((std::array{PixelAt(4, 4), PixelAt(12, 4), PixelAt(20, 4), PixelAt(28, 4)}),
                testing::ElementsAre(kRed, kBlue, kBlack, kBlack));
}

TEST_F(TechniquesTest, TransparentShadersCanReadTheDepthOfSolidObjects) {
    camera->makesDepthTexture = true;
    AddWall({0, 0, 8, 8}, 2, Flat(kBlue, "#pragma blend Solid"));
    AddWall({8, 0, 8, 8}, 6, Flat(kBlue, "#pragma blend Solid"));
    AddPatch({0, 0, 16, 8}, kWhite)->SetSharedMaterial(MaterialOf(R"(
        #pragma include Shared/Depth
        uniform sampler2D _CameraDepthTexture;
        vec4 Shade() { return vec4((PlaceBehind(_CameraDepthTexture).z - worldPosition.z) / 8.0, 0.0, 0.0, 1.0); })"));

    // The patch is at z = 0 and the walls behind it are at 2 and 6, so the red values are 2 / 8
    // and 6 / 8 of 255, rounded to 64 and 191.
    EXPECT_THAT(PixelAt(4, 4), LooksLike(Color32{64, 0, 0}));
    EXPECT_THAT(PixelAt(12, 4), LooksLike(Color32{191, 0, 0}));
}

TEST_F(TechniquesTest, AListenerCanRenderAFloatTextureBeforeTheCameraDraws) {
    AddWall({0, 0, 64, 64}, 0, MaterialOf("#pragma blend Solid\nvec4 Shade() { return vec4(300.0); }"))
        ->Owner()
        .SetLayer(1);
    // A mask of 1 selects layer 0, so the camera itself does not draw the wall. Only the helper,
    // with mask 2, does.
    camera->layerMask = 1;
    const Ref<Camera> helper = Camera::CreateDisabled("Helper");
    helper->CopyFrom(*camera);
    // This and the settings below must follow CopyFrom, which would overwrite them.
    helper->layerMask = 2;
    // Has no effect, because only byte textures can be multisampled.
    helper->multisampled = true;
    helper->targetTexture = RenderTexture::Create("Floats", 64, 64, {RenderFormat::Channels::Floats, 16});
    // The helper is disabled and draws only when told to. Its texture has to be filled before the
    // patch that reads it is drawn.
    camera->BeforeDraw().Add([helper] { helper->Render(); });
    const Ref<Material> reader = MaterialOf(
        "uniform sampler2D _Map;\nvec4 Shade() { return vec4(texture(_Map, vec2(0.5)).r / 600.0, 0.0, 0.0, 1.0); }");
    reader->SetTexture("_Map", helper->targetTexture);
    AddPatch({0, 0, 8, 8}, kWhite)->SetSharedMaterial(reader);

    // 300 / 600 gives half of 255. A texture that clamped the wall's value to 1 would give almost
    // black.
    EXPECT_THAT(PixelAt(4, 4), LooksLike(Color32{128, 0, 0}));
}

TEST_F(TechniquesTest, EachMaterialDrawsItsSubMeshInItsOwnSortingOrder) {
    const Ref<MeshRenderer> wall = AddWall({0, 0, 16, 16}, 0, Flat(kRed));
    wall->SetMoreMaterials({Flat(kGreen, "#pragma order 5")});
    // In this square, points with y above x belong to sub-mesh 0 and the others to sub-mesh 1, so
    // (2, 12) and (12, 2) probe one each.
    EXPECT_EQ(PixelAt(2, 12), kRed);

    // Order 1 lies between the wall's two materials: the patch covers the red triangle at 0 but
    // not the green one at 5.
    AddPatch({0, 0, 16, 16}, kBlue, 1);
    EXPECT_EQ(PixelAt(2, 12), kBlue);
    EXPECT_EQ(PixelAt(12, 2), kGreen);

    const Ref<Material> shared = wall->SharedMaterial(1);
    wall->OwnMaterial(1).SetColor("_Color", Color::White());
    EXPECT_EQ(PixelAt(12, 2), kWhite);
    // OwnMaterial gave the wall a copy, so the material it shared before keeps its colour.
    EXPECT_EQ(shared->GetColor(), Color::Green());
}

TEST_F(TechniquesTest, AProjectorDrawsOnAllButItsIgnoredLayersInsideItsBox) {
    AddWall({0, 0, 64, 32}, 3, Flat(kBlue, "#pragma blend Solid"));
    AddWall({0, 32, 64, 32}, 3, Flat(kBlue, "#pragma blend Solid"))->Owner().SetLayer(1);
    const Ref<Projector> projector = SceneObject::Create("Projector")->AddComponent<Projector>();
    projector->Owner().SetPosition({32, 32, 0});
    // A mask again: 2 stands for layer 1, the layer of the upper wall.
    projector->ignoredLayers = 2;
    projector->material = MaterialOf(R"(
        uniform mat4 _WorldToProjector;
        vec4 Shade() {
            vec2 at = (_WorldToProjector * vec4(worldPosition, 1.0)).xy;
            return at == clamp(at, 0.0, 1.0) ? vec4(1.0) : vec4(0.0);
        })");
    // The first point is just inside the box, the second just outside its left edge. The third is
    // inside, but on the ignored layer.
    EXPECT_THAT((std::array{PixelAt(23, 23), PixelAt(21, 23), PixelAt(32, 36)}),
                testing::ElementsAre(kWhite, kBlue, kBlue));

    // The walls are at a depth of 3, so they now lie beyond the end of the box.
    projector->farClip = 2;
    EXPECT_EQ(PixelAt(23, 23), kBlue);
}

TEST_F(TechniquesTest, LightsAddUpPerPixelAndAmbientLightIsDestroyedWithItsScene) {
    AddWall({0, 0, 64, 64}, 0, Material::Create(Shader::Find("Lit/Solid")));
    AmbientLight::Set({0, 0, 0.5f});
    Build(R"({"components": {"Light": {"color": "#FF0000", "intensity": 0.5}}})");
    const Ref<Light> lamp = Build(R"({"position": [32, 32, -10], "components":
        {"Light": {"kind": "Point", "color": "#00FF00", "intensity": 1, "range": 20}}})")
                                ->GetComponent<Light>();
    // Each light has its own channel: red and blue come to half of 255 from the directional and
    // the ambient light. The lamp is 10 in front of the wall, half its range, and adds 63 of
    // green.
    EXPECT_THAT(PixelAt(32, 32), LooksLike(Color32{128, 63, 128}));
    // The corner is more than 40 away from the lamp, beyond its range of 20, so green is 0.
    EXPECT_THAT(PixelAt(2, 2), LooksLike(Color32{128, 0, 128}));
    EXPECT_GT(PixelAt(38, 32).g, 20);

    lamp->kind = LightKind::Spot;
    EXPECT_GT(PixelAt(32, 32).g, 55);
    // Seen from the lamp, this point is about 33 degrees off the axis. The point light reached it,
    // but the cone of the spot does not.
    EXPECT_EQ(PixelAt(38, 32).g, 0);

    AddContent("Scenes/Next.scene", "{}");
    ASSERT_TRUE(Scenes::Load("Next", SceneMode::Single));
    RunFrame();
    EXPECT_EQ(AmbientLight::Current(), AmbientLight::kUsual);
}

TEST_F(TechniquesTest, TiltedSpritesCastOneCommonShadowAwayFromTheSun) {
    // The camera looks down, so x and z in the world are x and y on the screen.
    camera->Owner().SetTag(std::string(Camera::kMainTag));
    camera->Owner().SetPosition({0, 50, 0});
    camera->Owner().SetEulerAngles({90, 0, 0});
    camera->background = Color::White();
    const auto plant = [](float x, float lean) {
        const Ref<SpriteRenderer> sprite = AddPatch({0, 0, 8, 16}, kRed);
        sprite->Owner().SetPosition({x, 0, 20});
        sprite->Owner().SetEulerAngles({lean, 0, 0});
        return sprite;
    };
    plant(0, 20);
    plant(4, 20);
    plant(24, 20)->castsShadow = false;
    // Turned by 90 degrees, this sprite lies level at a height of 8.
    plant(40, 90)->Owner().SetPosition({40, 8, 20});
    const Ref<Light> sun = Build(R"({"rotation": [45, 180, 0], "components": {"Light": {}}})")->GetComponent<Light>();
    // The shadow setting stays in force afterwards, so the plain PixelAt calls that follow still
    // see the setting of the last call.
    const auto shown = [&](LightShadows shadows, int x, int y) {
        sun->SetShadows(shadows);
        RunFrame();
        return PixelAt(x, y);
    };

    // The sun shines down at 45 degrees towards negative z. A sprite 16 long and leaning by 20
    // degrees is about 15 high and leans 5.5 back, so its shadow reaches from z = 20 down to about
    // 10.5 and includes row 15.
    const Color32 shade = shown(LightShadows::Hard, 2, 15);
    EXPECT_THAT(shade, LooksLike(Color32{192, 204, 204}));
    EXPECT_EQ(PixelAt(6, 15), shade) << "where two shadows overlap";
    // In turn: just right of the second sprite's shadow, which ends at x = 12; below the sprite
    // that casts none; below the level sprite, which must not cast one either; and on the first
    // sprite itself.
    EXPECT_THAT((std::array{PixelAt(13, 15), PixelAt(28, 15), PixelAt(44, 15), PixelAt(2, 22)}),
                testing::ElementsAre(kWhite, kWhite, kWhite, kRed));
    // The point that was just outside the hard shadow lies in the blurred edge of the soft one,
    // between shade and white.
    EXPECT_THAT(shown(LightShadows::Soft, 13, 15).r, testing::AllOf(testing::Gt(shade.r), testing::Lt(255)));
    EXPECT_EQ(shown(LightShadows::None, 2, 15), kWhite);
}

}  // namespace
