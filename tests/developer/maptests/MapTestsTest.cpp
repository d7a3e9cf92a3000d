/*
 * Runs the developers' map tests on the shipped map and checks what they place there. The fixture
 * loads the bundles, starts the map and looks at one meadow from a low height; tests then raise
 * the camera, let some frames pass and count the building parts still visible. The last tests need
 * no shipped map: one builds a volcano mesh from fixed random numbers, the other runs the tools
 * without their templates.
 */
#include "developer/maptests/CameraFollowTargetTest.h"
#include "developer/maptests/CityLODTest.h"
#include "developer/maptests/ResourceBuildingLODTest.h"
#include "developer/maptests/VolcanoTest.h"
#include "developer/viewers/RenderTextureBlendTerrainLayerDataDebug.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/graphics/Text.h"
#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/camera/MapCameraMgr.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

/// The shipped map without cities and marches.
class MapTestsOnTheWorld : public EngineTest {
protected:
    static constexpr Vector3 kMeadow{5160, 0, 2045};

    MapTestsOnTheWorld() {
        LoadShippedBundles();
        Screen::SetNativeSize(720, 1280);
        Build(R"({"name": "Host", "components": {"MapOffline": {}}})");
        RunFrames(2);
        LookFrom(14);
    }
    // Runs after each test, so a test also fails for errors logged by the map itself.
    ~MapTestsOnTheWorld() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    // The frames afterwards give the buildings and layers time to react to the new height.
    void LookFrom(float height) {
        MapCameraMgr::MoveCameraToTargetInstantly(
            MapMgr::CalculateCameraPositionFromLookAtPosition(kMeadow.x, kMeadow.z, height), {});
        RunFrames(5);
    }

    // Counts direct children whose renderer is running and has sorting order 0; parts with another
    // order are left out.
    static int64_t StandingIn(const SceneObject& group) {
        return std::ranges::count_if(group.Children(), [](Ref<SceneObject> part) {
            const auto renderer = part->GetComponent<Renderer>();
            return renderer && renderer->IsRunning() && renderer->sortingOrder == 0;
        });
    }
};

TEST_F(MapTestsOnTheWorld, EachNewSpotHasItsOwnManager) {
    // With newOne set, each call creates a further spot instead of moving the last one.
    for (const float x : {0, 3, 6}) ResourceBuildingLODTest::Test(kMeadow + Vector3::Right() * x, /*newOne=*/true);
    RunFrames(2);
    std::vector<float> places;
    for (const Ref<SceneObject> root : Scenes::Roots()) {
        for (const auto manager : root->GetComponents<ResourceBuildingLODManager>()) {
            places.push_back(manager->position().x - kMeadow.x);
            EXPECT_EQ(StandingIn(*root), 4);
        }
    }
    EXPECT_THAT(places, testing::ElementsAre(0, 3, 6));
}

TEST_F(MapTestsOnTheWorld, TheReusedSpotIsHiddenAndShownAndAdaptsToTheCamera) {
    const Ref<SceneObject> spot = ResourceBuildingLODTest::Test(kMeadow + Vector3::Right(), false).testPrefab;
    RunFrames(2);
    EXPECT_EQ(StandingIn(*spot), 4);
    // Calls without newOne alternate: the first shows the spot, the second hides it, the third
    // shows it at the new place. The position of a hiding call does not matter.
    ResourceBuildingLODTest::Test({}, false);
    EXPECT_FALSE(spot->ActiveInHierarchy());

    EXPECT_EQ(ResourceBuildingLODTest::Test(kMeadow, false).testPrefab, spot);
    RunFrames(2);
    EXPECT_EQ(spot->Position(), kMeadow);
    EXPECT_EQ(StandingIn(*spot), 4);
    LookFrom(130);
    // From this height a single part stands for the whole group.
    EXPECT_EQ(StandingIn(*spot), 1);
}

TEST_F(MapTestsOnTheWorld, TheCityShowsOnlyItsMainBuildingWhenTheCameraRises) {
    const Ref<SceneObject> city = CityLODTest::Test(kMeadow);
    RunFrames(2);
    EXPECT_EQ(StandingIn(*city), 8);
    // The first child is the wall, whose helpers mark where the other buildings belong.
    const SceneObject& wall = city->Child(0);
    EXPECT_LT(Distance(city->Child(7).Position(), wall.Find("Helper/building6")->Position()), 0.01f);
    EXPECT_LT(Distance(city->Child(8).Position(), wall.Find("Helper/startPos")->Position()), 0.01f);

    // Removes earlier messages, so the one found below must come from raising the camera.
    log.Clear();
    LookFrom(130);
    EXPECT_EQ(StandingIn(*city), 1);
    // Seen from above, the main building moves from its place at the wall to the centre of the
    // city.
    EXPECT_LT(Distance(city->Child(8).Position(), kMeadow), 0.01f);
    EXPECT_TRUE(log.Contains("OnDownScaleEventHandler"));
    LookFrom(14);
    EXPECT_EQ(StandingIn(*city), 8);
    EXPECT_TRUE(wall.Find("Decoration")->ActiveInHierarchy());
}

TEST_F(MapTestsOnTheWorld, TheCameraFollowsTheSphereWhichMovesInGameTimeAndStopsAtItsTarget) {
    CameraFollowTargetTest& test = CameraFollowTargetTest::Test(kMeadow);
    // The sphere moves in game time, so these frames take it twice as far as they would at normal
    // speed, 40 units instead of about 20.
    Time::SetScale(2);
    RunFrames(61);
    const Vector3 sphere = test.Owner().Position();
    EXPECT_NEAR(Distance(sphere, kMeadow), 40, 0.1f);
    EXPECT_LT(Distance(MapMgr::MapCameraRoot()->Position(), sphere + Vector3{0, 3, -3}), 0.01f);

    // Otherwise the camera would be carried along to the distant target.
    MapCameraMgr::StopFollowTarget();
    // One step at this speed goes far beyond the target, so the sphere must be stopped exactly
    // there.
    test.speed = 1e6f;
    RunFrames(3);
    EXPECT_EQ(test.Owner().Position(), (Vector3{0, 10000, 0}));
    EXPECT_EQ(&CameraFollowTargetTest::Test(kMeadow), &test);
}

TEST_F(MapTestsOnTheWorld, TheVolcanosPartsAreHiddenAndEachLODHasFewerTriangles) {
    VolcanoTest& test = VolcanoTest::Test({});
    std::vector<size_t> triangles;
    for (int lod = 0; lod < 4; ++lod) {
        // The parts are inactive and have no parent, so they are reached through the test object
        // only.
        EXPECT_FALSE(test.part(lod)->IsActiveItself() || test.part(lod)->Parent());
        triangles.push_back(test.part(lod)->GetComponent<MeshRenderer>()->mesh->Triangles().size());
    }
    EXPECT_THAT(triangles, testing::ElementsAre(120, 60, 30, 12));
    const auto renderer = test.part(0)->GetComponent<MeshRenderer>();
    EXPECT_EQ(renderer->SharedMaterial()->GetShader()->Source().blend, Blend::Solid);
    // As the parts are not children of the owner, their meshes do not disappear with it by
    // themselves; the component has to destroy them.
    Destroy(&test.Owner());
    RunFrames(2);
    EXPECT_FALSE(renderer->mesh);
}

TEST_F(MapTestsOnTheWorld, TheLabelShowsTheLODOfTheGroundWhileAMapIsLoaded) {
    const auto debug = SceneObject::Create("Debug")->AddComponent<RenderTextureBlendTerrainLayerDataDebug>();
    debug->layerData = Share(MapMgr::GetMapLayer<MapLayerGround>(MapDef::MAP_LAYER_NODE_GROUND)->Layer()->layerData());
    // The height makes the ground change from LOD 0 to 1, which sets both numbers of the label.
    LookFrom(2000);
    const Ref<Text> label = Scenes::FindComponent<Text>();
    EXPECT_EQ(label->GetText(), "current lod: 1, last lod: 0");
    MapMgr::UnloadMap();
    RunFrame();
    EXPECT_FALSE(label->IsRunning());
}

TEST(VolcanoSector, OnlyTheMiddleOfTheInnerWallIsIrregularAndTheTopFacesUp) {
    // The largest random number everywhere makes the irregular points predictable.
    Random::SetSource([] { return ~uint32_t{0}; });
    const Ref<Mesh> mesh = VolcanoTest::CreatePartMesh(
        {.innerHeight = 20, .outerHeight = 50, .innerRadius = 100, .outerRadius = 300, .angle = 180, .segment = 2});
    // Each direction has a bottom and a top point, first for the inner wall, then for the outer
    // one. The middle inner point would be (0, 0, 100) with height 20; chance moves it to (20, 0,
    // 120) and 25. The ends of the sector stay regular.
    const Vector3 expected[] = {{-100, 0, 0}, {-100, 20, 0}, {20, 0, 120}, {20, 25, 120}, {100, 0, 0}, {100, 20, 0},
                                {-300, 0, 0}, {-300, 50, 0}, {0, 0, 300},  {0, 50, 300},  {300, 0, 0}, {300, 50, 0}};
    ASSERT_EQ(mesh->Vertices().size(), std::size(expected));
    for (size_t index = 0; index < std::size(expected); ++index)
        EXPECT_LT(Distance(mesh->Vertices()[index].position, expected[index]), 0.001f) << index;
    // The rows are the inner wall, the outer wall and the top. Each has two segments of two
    // triangles.
    EXPECT_THAT(mesh->SubMeshes()[0].indices, testing::ElementsAre(3, 2, 0, 1, 3, 0, 5, 4, 2, 3, 5, 2,     //
                                                                   9, 8, 6, 7, 9, 6, 11, 10, 8, 9, 11, 8,  //
                                                                   1, 7, 9, 1, 9, 3, 3, 9, 11, 3, 11, 5));
    EXPECT_GT(mesh->Normals()[3].y, 0);
}

using MapTestsWithoutTemplates = MapTest;

TEST_F(MapTestsWithoutTemplates, CreateNothingAndDoNotThrow) {
    LoadWorld();
    // One new spot and three calls for the reused one go through creating, hiding and showing, all
    // without a template.
    for (const bool newOne : {true, false, false, false})
        EXPECT_FALSE(ResourceBuildingLODTest::Test({}, newOne).testPrefab);
    EXPECT_FALSE(CityLODTest::Test({}));
    RunFrame();
    EXPECT_FALSE(Scenes::Find("City Root"));
    log.Clear();
}

}  // namespace
}  // namespace Qelt::Map
