/*
 * Renders a small house from above into a texture and shows it on a flat quad in place of the
 * model. SetUp gives the pooled house two coloured parts, so three corners of a picture tell
 * whether it is the right way round, clear where nothing stands and shaded as asked. One test goes
 * through the layer and the manager that lends quads, the other uses RenderObjectToTexture
 * directly.
 */
#include "engine/graphics/Graphics.h"
#include "engine/graphics/MeshRenderer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/quads/ModelTemplateRenderToTextureGameObjectManager.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

/// The house is 20 by 10. It has an opaque red part in its far left quarter and a transparent blue one in its near
/// right quarter.
class QuadsTest : public MapTest {
protected:
    using Quads = ModelTemplateRenderToTextureGameObjectManager;
    static constexpr char kHouses[] = "LayerDynamicObject";
    static constexpr Color32 kRed{255, 0, 0, 255};
    static constexpr Color32 kBlue{0, 0, 255, 255};

    void SetUp() override {
        constexpr char kTinted[] = "uniform vec4 _Color = vec4(1.0);\nvec4 Shade() { return _Color; }\n";
        AddContent("Shaders/Slab.shader", std::string("#pragma blend Solid\n") + kTinted);
        AddContent("Shaders/Pane.shader", kTinted);
        AddContent("Shaders/Plivet/ReplacementShader.shader",
                   "#pragma replaces Opaque\nvec4 Shade() { return vec4(1.0); }");
        layer = &LoadOnly<ModelLayer>(kHouses);
        // The parts are attached to the pooled instance itself, so the picture taken of the house
        // later contains them.
        const PooledObject pooled = TheMap().view().reusableGameObjectPool().Require(SmallWorld::PathOf("House_lod0"));
        house = pooled.Get();
        AddPart("Slab", kRed, {-10, 0, 0});
        AddPart("Pane", kBlue, {0, 0, -5});
    }

    void AddPart(const char* shader, Color32 color, Vector3 corner) {
        const Ref<SceneObject> part = SceneObject::Create(shader);
        part->SetParent(house);
        const Ref<MeshRenderer> renderer = part->AddComponent<MeshRenderer>();
        renderer->mesh = Quads::CreateMesh(corner, corner + Vector3{10, 0, 5});
        renderer->SetSharedMaterial(Material::Create(Shader::Find(shader)));
        renderer->SharedMaterial()->SetColor(Material::kMainColor, color.ToColor());
    }

    static Ref<Texture> TextureOf(Ref<SceneObject> quad) {
        return quad->GetComponent<MeshRenderer>()->SharedMaterial()->GetTexture();
    }

    /// Returns the colours at the top left, the top right and the bottom right.
    static std::vector<Color32> Corners(const Picture& picture) {
        // The samples keep one pixel away from the border. The width serves for both axes, so the
        // picture must be square: at 16 pixels, last is 14.
        const int last = picture.Width() - 2;
        return {picture.At(1, 1), picture.At(last, 1), picture.At(last, last)};
    }

    ModelLayer* layer = nullptr;
    Ref<SceneObject> house;
};

TEST_F(QuadsTest, AMarkedRecordIsShownAsAPictureFromAbove) {
    MapObjectData& record = *layer->layerData().GetObjectData(SmallWorld::kFirstObject);
    record.AddFlag(kUseRenderTextureModel);
    ShowView({50, 50, 100, 100});
    const Ref<SceneObject> quad = layer->GetObjectGameObject(record.id());
    const Ref<Texture> texture = TextureOf(quad);
    // The quad covers both parts together, x from -10 to 10 and z from -5 to 5.
    EXPECT_EQ(quad->GetComponent<MeshRenderer>()->mesh->LocalBounds().size, (Vector3{20, 0, 10}));
    EXPECT_THAT(Corners(Graphics::Read(dynamic_cast<RenderTexture&>(*texture))),
                testing::ElementsAre(kRed, Color32{0, 0, 0, 0}, kBlue));
    // Taking the picture must leave the house on its usual layer.
    EXPECT_EQ(house->Layer(), 0);

    record.RemoveFlag(kUseRenderTextureModel);
    layer->layerView().SwitchModel(record);
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod0", 1}}));

    Quads& quads = TheMap().view().modelTemplateRenderToTextureGameObjectManager();
    // SwitchModel has given the quad back, so the same one is lent again. It lies 0.05 above the
    // requested position.
    EXPECT_EQ(quads.Require(SmallWorld::kHouse, {{1, 0, 2}}), quad);
    EXPECT_EQ(quad->Position(), (Vector3{1, 0.05f, 2}));
    // The first quad is still lent, so this is a second one, and both share the texture.
    EXPECT_EQ(TextureOf(quads.Require(SmallWorld::kHouse, {})), texture);
    EXPECT_FALSE(quads.Require(/*modelTemplateID=*/999, {}));

    const Ref<Mesh> mesh = quad->GetComponent<MeshRenderer>()->mesh;
    // One quad is returned and the other still lent when the map is unloaded, which must destroy
    // the shared texture as well.
    quads.Release(SmallWorld::kHouse, *quad);
    MapMgr::UnloadMap();
    RunFrame();
    EXPECT_FALSE(quad || mesh || texture);
}

TEST_F(QuadsTest, TheReplacementPassPaintsOverObjectsOfItsRenderType) {
    house->SetActive(true);
    RenderObjectToTexture renderer({}, {});
    renderer.textureSize = 16;
    // The replacement shader applies to Opaque, so the slab turns white and the pane stays blue.
    // The empty corner is opaque black here, unlike the clear one in the picture on the quad.
    renderer.Render(*house, {.cameraExtraDistance = 5, .useReplacementCamera = true});
    EXPECT_THAT(Corners(RenderObjectToTexture::ToTexture2D(*renderer.renderTexture())->Pixels()),
                testing::ElementsAre(Color32::White(), Color32{0, 0, 0, 255}, kBlue));

    // The same renderer is used again, so nothing of the replacement pass may remain: the slab is
    // red.
    renderer.Render(*house, {.cameraExtraDistance = 5});
    EXPECT_THAT(Corners(Graphics::Read(*renderer.renderTexture())), testing::ElementsAre(kRed, testing::_, kBlue));
}

}  // namespace
}  // namespace Qelt::Map
