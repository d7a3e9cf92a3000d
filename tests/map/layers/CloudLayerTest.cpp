/*
 * Follows single clouds and cloud shadows through their lives on a loaded map, with the camera low
 * for a shadow and higher for a cloud. The longer tests load the world, move the camera and run
 * map frames, in that order, before they look for a cloud. They then keep a reference to it while
 * frames, zoom changes or an unload go by, and expect that reference to become false once the
 * object is gone.
 */
#include "map/layers/cloud/MapLayerCloud.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class CloudLayerTest : public MapTest {
protected:
    static constexpr char kName[] = "LayerCloud";

    static MapLayerCloud& Clouds() { return *MapMgr::GetMapLayer<MapLayerCloud>(kName); }
    static float AlphaOf(Ref<SceneObject> cloud) { return cloud->GetComponent<SpriteRenderer>()->color.a; }

    // `at(0)` throws if no cloud has appeared, so the test fails here and not later on a null
    // reference.
    Ref<SceneObject> FirstCloudAt(float height) {
        LoadWorld();
        MoveCamera(240, 240, height);
        RunMapFrames();
        return ShownObjects(kName).at(0);
    }
};

TEST_F(CloudLayerTest, AShadowFadesInMovesFadesOutAndIsUnloaded) {
    const Ref<SceneObject> shadow = FirstCloudAt(30);
    const Vector3 start = shadow->Position();
    EXPECT_EQ(start.y, 1);
    // The frame counts add up: alpha is read 29, 89 and 269 frames after the shadow was found.
    for (const auto& [frames, alpha] : {std::pair(29, 0.5f), {60, 1}, {180, 0.5f}}) {
        RunMapFrames(frames);
        EXPECT_NEAR(AlphaOf(shadow), alpha, 0.03f);
    }
    EXPECT_NEAR(shadow->Position().x - start.x, 9, 0.1f);
    EXPECT_THAT(ShownObjects(kName).size(), testing::AllOf(testing::Ge(3), testing::Le(5)));
    RunMapFrames(32 + 122);
    EXPECT_FALSE(shadow);
}

TEST_F(CloudLayerTest, CloudsAreInFrontOfTheCameraStopAboveTheirZoomAndAreUnloadedWithTheMap) {
    const Ref<SceneObject> cloud = FirstCloudAt(300);
    const Camera& camera = *MapMgr::MapCamera();
    const Vector3 seen = camera.WorldToViewport(cloud->Position());
    EXPECT_NEAR(seen.z - camera.nearClip, 30, 10.01f);

    const Vector3 place = cloud->Position();
    // The cloud is hidden at zoom 5 and stands still during the 180 frames, so 4.9 brings back the
    // same object at the same place.
    MapMgr::SetZoom(3);
    MapMgr::SetZoom(5);
    RunMapFrames(180);
    EXPECT_EQ(Shown(kName), Counts());
    MapMgr::SetZoom(4.9f);
    EXPECT_THAT(ShownObjects(kName), testing::ElementsAre(cloud));
    EXPECT_EQ(cloud->Position(), place);

    Clouds().FeatureCloud(1);
    EXPECT_NEAR(Distance(camera.WorldToViewport(cloud->Position()), seen), 0.2f, 0.01f);
    MapMgr::UnloadMap();
    RunFrame();
    EXPECT_FALSE(cloud);
}

TEST_F(CloudLayerTest, ADisabledLayerStaysDisabledAtEveryZoom) {
    LoadWorld();
    MapMgr::SetLayerVisible(kName, false);
    for (const float height : {30, 5000, 300}) MoveCamera(240, 240, height);
    EXPECT_FALSE(MapMgr::IsLayerVisible(kName));
    MapMgr::SetLayerVisible(kName, true);
    EXPECT_TRUE(MapMgr::IsLayerVisible(kName));

    MapMgr::SetZoom(5);
    MapMgr::SetLayerVisible(kName, false);
    MapMgr::SetLayerVisible(kName, true);
    EXPECT_FALSE(MapMgr::IsLayerVisible(kName)) << "the zoom is too high for clouds";
}

TEST_F(CloudLayerTest, WithoutFadeTimesACloudIsOpaqueImmediately) {
    const Ref<SceneObject> cloud = Build(R"({"name": "Cloud", "components": {"SpriteRenderer": {"color": "#FFFFFF00"},
                                             "MapCloud": {"DurationTimeRandom": [1, 1]}}})");
    // The template's colour has an alpha of 0, so the expected 1 can only come from the component.
    RunFrame();
    EXPECT_EQ(AlphaOf(cloud), 1);
    RunSeconds(1.1);
    EXPECT_TRUE(cloud->GetComponent<MapCloud>()->IsEnded);
}

TEST_F(CloudLayerTest, AMissingTemplateDisablesTheLayerUntilTheZoomChanges) {
    assets.erase("Assets/Res/Map/MapCloud/cloud_a.prefab");
    LoadWorld();
    RunMapFrames();
    EXPECT_FALSE(Clouds().LayerEnable());
    MapMgr::SetZoom(2);
    EXPECT_TRUE(Clouds().LayerEnable());
}

}  // namespace
}  // namespace Qelt::Map
