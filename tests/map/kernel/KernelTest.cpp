/*
 * Tests the parts below the map interface without a host: delayed destruction of objects, the
 * conversion between height and zoom, the visible ground, shared model templates and a map made
 * for an editor. Several tests take a map from LoadWithoutLayers and then call the kernel classes
 * directly. The model has to be edited before this load, and code that moves the camera by hand
 * has to tell CameraRig, a shared object, before it updates the viewport.
 */
#include "engine/graphics/assets/Material.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/SceneUtils.h"
#include "map/layers/LayerCreation.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using MapKernelTest = MapTest;

// On its end an object destroys the one with the next id, so a row of them forms a chain. The last
// one names an id that does not exist, which DestroyObject has to accept.
struct Dependent : BaseObject {
    Dependent(int id, int next, std::vector<int>& ended)
        : BaseObject(id, kAddToObjectList), next_(next), ended_(ended) {}

    void OnDestroy() override {
        ended_.push_back(id());
        Map::Current().DestroyObject(next_);
    }

    int next_;
    std::vector<int>& ended_;
};

TEST_F(MapKernelTest, DestroyedObjectsCannotBeFoundAndAreReleasedWithThoseThatTheyDestroy) {
    LoadWithoutLayers();
    const size_t before = TheMap().ObjectCount();
    std::vector<int> ended;
    for (const int id : {51, 52, 53}) BaseObject::Create<Dependent>(id, id + 1, ended);
    TheMap().DestroyObject(51);
    // A repeated call must not lead to a second OnDestroy.
    TheMap().DestroyObject(51);
    EXPECT_EQ(TheMap().FindObject(51), nullptr);
    EXPECT_THAT(ended, testing::IsEmpty());
    // OnDestroy waits for this update. The end of 51 destroys 52, which in turn destroys 53 while
    // the update runs, and all three have to be handled in it.
    TheMap().Update();
    EXPECT_THAT(ended, testing::ElementsAre(51, 52, 53));
    EXPECT_EQ(TheMap().ObjectCount(), before);
}

TEST_F(MapKernelTest, AnObjectThatReplacesADestroyedOneInTheSameFrameStays) {
    LoadWithoutLayers();
    std::vector<int> ended;
    BaseObject::Create<Dependent>(51, 52, ended);
    // The destruction is still pending when the id is used again, so it has to apply to the object
    // and not to whatever has the id at the update.
    TheMap().DestroyObject(51);
    const auto successor = BaseObject::Create<Dependent>(51, 52, ended);
    TheMap().Update();
    EXPECT_EQ(TheMap().FindObject(51), successor.get());
}

TEST_F(MapKernelTest, ZoomAndHeightAreConvertedByTheBands) {
    CameraRig::Get().heightRange = {15, 120};
    MapLODManager bands({{15}, {30}, {60}});
    // Zoom grows by 1 per band and evenly within it: 45 is halfway from 30 to 60 and gives 1.5.
    // The last band ends at the upper limit of the height range, here 120.
    for (const auto& [height, zoom] :
         std::map<float, float>{{15, 0}, {22.5f, 0.5f}, {45, 1.5f}, {90, 2.5f}, {120, 3}}) {
        EXPECT_FLOAT_EQ(bands.GetZoom(height), zoom);
        EXPECT_FLOAT_EQ(bands.GetCameraHeight(zoom), height);
    }
    EXPECT_EQ(bands.GetZoom(10), 0);
    // Above the range the last band goes on: 3 + (180 - 120) / 60 = 4. The way back is clamped, so
    // zoom 5 gives 120.
    EXPECT_EQ(bands.GetZoom(180), 4);
    EXPECT_EQ(bands.GetCameraHeight(-1), 15);
    EXPECT_EQ(bands.GetCameraHeight(5), 120);
    // The last band now starts and ends at 60. Its length of zero must not be used as a divisor.
    CameraRig::Get().heightRange.y = 60;
    EXPECT_EQ(bands.GetZoom(100), 2);
    bands.SetLODCount(5);
    EXPECT_EQ(bands.GetLOD(4)->cameraHeight, 260);
}

TEST_F(MapKernelTest, AnEmptyTableOfLODsGetsOneLOD) {
    model.map.lodConfig.lods.clear();
    LoadWorld();
    EXPECT_EQ(MapMgr::CalculateCameraHeightFromZoom(0), 15);
    EXPECT_EQ(MapMgr::CalculateCameraZoom(6000), 1);
}

TEST_F(MapKernelTest, TheViewportIsTheVisibleGround) {
    LoadWithoutLayers();
    Screen::SetNativeSize(1600, 900);
    const auto viewportFrom = [](Vector3 position, float pitch) {
        MapMgr::MapCameraRoot()->SetPosition(position);
        MapMgr::MapCameraRoot()->SetEulerAngles({pitch, 0, 0});
        // The camera is moved directly, so the rig must be given the height before the viewport is
        // computed.
        CameraRig::Get().NoteMove(position.y);
        TheMap().UpdateViewport();
        return TheMap().viewport();
    };
    const Rect steep = viewportFrom({100, 50, 0}, 60);
    EXPECT_LT(Distance(steep.Min(), {49.67f, -51.18f}) + Distance(steep.Max(), {150.33f, 59.59f}), 0.02f);
    EXPECT_EQ(viewportFrom({400, 8, 1000}, 20), (Rect{350, 995, 100, 300}));

    MapMgr::MapCamera()->farClip = 500;
    // With the horizon in view the upper rays do not meet the ground, and the far clip plane
    // limits the viewport instead.
    for (const float pitch : {20, 5, 0}) {
        const Rect seen = viewportFrom({0, 50, 0}, pitch);
        EXPECT_FALSE(seen.IsEmpty());
        EXPECT_NEAR(MapMgr::MapCamera()->DistanceTo({0, 0, seen.YMax()}), 500, 0.1f)
            << "the horizon is visible at " << pitch;
    }
}

TEST_F(MapKernelTest, TilesShareTheTemplatesOfTheirChildrenAndTagsSetTheTypes) {
    config::ModelTemplate other = model.modelTemplates.modelTemplates[0];
    other.id = 0;
    other.prefabPath = SmallWorld::PathOf("Other");
    other.preload = false;
    other.childrenPrefabs[0].childrenPrefabPaths[1] = "Assets/Test/BigMOUNTAIN.prefab";
    other.childrenPrefabs[0].childrenPrefabTags[2] = "camera_collider";
    model.modelTemplates.modelTemplates.push_back(other);
    // The second copy has the same path as the first. The earlier template keeps the path, and id
    // 77 is dropped.
    other.id = 77;
    model.modelTemplates.modelTemplates.push_back(other);
    LoadWithoutLayers();

    EXPECT_EQ(TheMap().FindObject(77), nullptr) << "another template has its path";
    const ModelTemplate& tile = *TheMap().FindObject<ModelTemplate>(SmallWorld::kTile);
    const auto children = TheMap().FindModelTemplate(other.prefabPath)->GetChildPrefabTransform(0);
    EXPECT_EQ(children[0].modelTemplate.get(), tile.GetChildrenModelTemplates(0)[0]);
    EXPECT_EQ(TheMap().FindModelTemplate(SmallWorld::PathOf("Tree"))->id(), -1);
    EXPECT_EQ(children[1].objectType, TileObjectType::ExpectChangeLODInCurrentFrame);
    EXPECT_EQ(children[1].localBoundsInPrefab, (Rect{-180, -180, 360, 360}));
    EXPECT_EQ(children[2].localBoundsInPrefab, (Rect{-10000, -10000, 0, 0}));

    EXPECT_EQ(tile.GetConnectedPrefabIndexInNextLOD(3, 0, 1), 1);
    EXPECT_EQ(tile.GetConnectedPrefabIndexInNextLOD(0, 1, 0), 1);
    EXPECT_EQ(tile.GetConnectedPrefabIndexInNextLOD(0, 0, 1), -1);

    EXPECT_FALSE(TheMap().HasCachedObject(SmallWorld::PathOf("Grove")));
    TheMap().PreloadUsedPrefabs(/*instantiate=*/true);
    EXPECT_TRUE(TheMap().HasCachedObject(SmallWorld::PathOf("Grove")));
    EXPECT_FALSE(TheMap().HasCachedObject(SmallWorld::PathOf("Flower")));
}

TEST_F(MapKernelTest, APlantOfATileMayAlsoStandAlone) {
    config::ModelTemplate& tree = model.modelTemplates.modelTemplates.emplace_back();
    tree.id = 77;
    tree.prefabPath = SmallWorld::PathOf("Tree");
    LoadWithoutLayers();
    const ModelTemplate& tile = *TheMap().FindObject<ModelTemplate>(SmallWorld::kTile);
    // The tree has an explicit template here, so the tile uses it; otherwise a template with a
    // negative id is generated.
    EXPECT_EQ(tile.GetChildrenModelTemplates(0)[0], TheMap().FindObject<ModelTemplate>(77));
    EXPECT_EQ(TheMap().FindModelTemplate(SmallWorld::PathOf("Bush"))->bounds(), (Rect{-2, -2, 4, 4}))
        << "the template of an object that is added later";
}

struct CountingListener : MapEventListener {
    void OnAddMapObject(MapObjectData&) override { ++objects; }
    void OnAddMapLayer(MapLayerBase&) override { ++layers; }
    void OnMapObjectLODChange(MapObjectView&) override {}

    int objects = 0;
    int layers = 0;
};

TEST_F(MapKernelTest, AnEditorsMapCreatesAndDestroysItsOwnObjects) {
    ShipAssets();
    // The map is declared later and destroyed earlier, so its listener outlives it.
    CountingListener listener;
    Map map(/*isEditorMap=*/true, &listener);
    map.Load(model, {}, {});
    EXPECT_TRUE(map.camera());

    const auto grid = CreateGridModelLayer({"Grid", {400, 100}}, {180, 180}, GridType::Hexagonal);
    EXPECT_EQ(grid->horizontalTileCount(), 3);
    EXPECT_EQ(grid->layerOffset(), (Vector3{40, 0, 190}));
    const auto houses = CreateModelLayer({"Houses", {480, 480}});
    // The create function has already added the layer, so adding it again fails and the listener
    // counts two layers, not three.
    EXPECT_FALSE(map.AddMapLayer(houses));
    EXPECT_EQ(listener.layers, 2);

    const int house = houses->AddObject(SmallWorld::PathOf("House_lod0"), {{300, 0, 300}});
    EXPECT_EQ(map.GetObjectLayerID(house), houses->id());
    EXPECT_FALSE(map.GetMapObjectGameObject(house));
    // The viewport begins at 250 - 20 / 2 = 240 and ends at 260. The house at 300 is outside and
    // appears because of the margin.
    map.SetEditorLookAtPosition({250, 0, 250}, {20, 20});
    map.Update();
    EXPECT_EQ(map.viewport(), (Rect{240, 240, 20, 20}));
    EXPECT_TRUE(map.GetMapObjectGameObject(house)) << "the margin is larger in an editor";
    EXPECT_EQ(listener.objects, 1);
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::IsEmpty());

    const Ref<SceneObject> standIn = MapView::LoadGameObject("");
    EXPECT_EQ(standIn->ChildCount(), 1);
    grid->Unload();
    EXPECT_EQ(map.GetMapLayer(0), houses.get());
    map.Unload();
    EXPECT_EQ(Map::currentMap(), nullptr);
    EXPECT_FALSE(Scenes::Find(MapDef::MAP_ROOT_NAME));
}

TEST_F(MapKernelTest, TheSceneLayersOfATreeOfObjectsAreRestored) {
    const Ref<SceneObject> tree =
        Build(R"({"name": "A", "layer": 3, "children": [{"name": "B", "layer": 4, "active": false}]})");
    LayerHelper::BeginSetLayerRecursively(*tree, 9);
    EXPECT_EQ(tree->Find("B")->Layer(), 9);
    // C is added after the layers were saved, so there is no value to restore and it gets layer 0.
    SceneObject::Create("C", tree)->SetLayer(9);
    LayerHelper::RestoreLayerRecursively(*tree);
    EXPECT_EQ(tree->Layer(), 3);
    EXPECT_EQ(tree->Find("B")->Layer(), 4);
    EXPECT_EQ(tree->Find("C")->Layer(), 0);
}

TEST_F(MapKernelTest, CopyingARiversMaterialKeepsTheMask) {
    const Ref<Shader> shader =
        *Shader::Create("River", "uniform float _Speed;\nuniform sampler2D _RiverMask;\nuniform sampler2D _Foam;");
    const Ref<Material> source = Material::Create(shader), target = Material::Create(shader);
    const Ref<Texture> theirs = RenderTexture::Create("Theirs", 2, 2), own = RenderTexture::Create("Own", 2, 2);
    source->SetFloat("_Speed", 3);
    source->SetTexture("_Foam", theirs);
    // Both materials have a mask of their own, so a copy that included it would show.
    source->SetTexture("_RiverMask", theirs);
    target->SetTexture("_RiverMask", own);
    Utils::CopyRiverMaterial(source, target);
    EXPECT_EQ(target->GetFloat("_Speed"), 3);
    EXPECT_EQ(target->GetTexture("_Foam"), theirs);
    EXPECT_EQ(target->GetTexture("_RiverMask"), own);
}

}  // namespace
}  // namespace Qelt::Map
