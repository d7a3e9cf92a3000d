/*
 * These tests cover resource spots, groups of buildings around a main building that grow, hide and
 * fade with the camera's height. A test builds a spot with Spot, may change it, and then passes it
 * to Started, which sets up its level of detail; after that, Look drives the updates. On a pass
 * through the band the buildings record whom they overlap, and later updates test against that
 * record, so the order of the heights matters.
 */
#include <gmock/gmock.h>

#include "engine/platform/Screen.h"
#include "map/buildings/LODFade.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/camera/MapCameraMgr.h"
#include "tests/map/buildings/BuildingsTest.h"
#include "tests/support/LogRecorder.h"

namespace Qelt::Map {
namespace {

class ResourceSpots : public BuildingsTest {
protected:
    // Setup is separate from Spot so that a test can first change scales, names or materials that
    // the setup reads.
    static Ref<SceneObject> Started(Ref<SceneObject> spot) {
        ResourceBuildingLODManager::InitGameObjectLOD(*spot);
        return spot;
    }

    static Ref<ResourceBuildingLODControl> ControlOf(Ref<SceneObject> spot, const char* name) {
        return spot->Find(name)->GetComponent<ResourceBuildingLODControl>();
    }

    /// Adds a fade with default settings to the main building.
    static Ref<Renderer> AddFade(Ref<SceneObject> spot) {
        // Tests call this before Started, so that the fade is present when the spot is set up. The
        // renderer gets a new material of its own because the fade writes its values into the
        // shared one.
        const Ref<SceneObject> main = spot->Find("mainBuilding");
        main->AddComponent<LODFade>()->config = Asset::Create<FadeConfig>();
        main->GetComponent<Renderer>()->SetSharedMaterial(Material::Create(nullptr));
        return main->GetComponent<Renderer>();
    }
};

TEST_F(ResourceSpots, CreatedUnderAHighCameraItShowsOnlyItsMainBuildingUntilTheCameraSinks) {
    Look(40);
    const auto spot = Spot({{"a", 5, 1, 1}, {"b", 8, 1, 2}});
    // The main building grows by this much on top of the common scale. Above the band that gives 2
    // * (1 + 1) = 4, and at 18, a fifth of the way through, 1.2 * (1 + 0.2) = 1.44.
    ControlOf(spot, "mainBuilding")->maxDeltaScale = 1;
    Started(spot);
    Look(40);
    EXPECT_EQ(Seen(*spot), "mainBuilding");
    EXPECT_NEAR(spot->Find("mainBuilding")->LocalScale().x, 2 * 2, 1e-3);
    // The houses are 3 apart and overlap above 22.5. At 22.6 the radii add up to 3.01, which is
    // just enough to hide b, and at 18 they add up to 2.4.
    Look(22.6f);
    EXPECT_EQ(Seen(*spot), "mainBuilding a");
    Look(18);
    EXPECT_EQ(Seen(*spot), "mainBuilding a b");
    EXPECT_NEAR(spot->Find("a")->LocalScale().x, 1.2f, 1e-3);
    EXPECT_NEAR(spot->Find("mainBuilding")->LocalScale().x, 1.2f * 1.2f, 1e-3);
    EXPECT_EQ(spot->Find("mainBuilding")->LocalPosition().x, 0.5f);

    Screen::SetNativeSize(2560, 1280);
    Look(22.5f);
    EXPECT_NEAR(spot->Find("a")->LocalScale().x, 1.5f, 1e-3) << "independent of the window's shape";
}

TEST_F(ResourceSpots, AfterThePassThroughTheBandABuildingIsTestedOnlyAgainstRecordedOverlaps) {
    const auto spot = Started(Spot({{"a", 5, 1, 2}, {"b", 8, 1, 1}, {"c", 20, 1, 3}}));
    for (const float height : {14, 20, 25}) Look(height);
    // The list stays null while the camera is still inside the band, and is filled once it has
    // left at the top. House c is too far away to be recorded.
    EXPECT_EQ(ControlOf(spot, "a")->GetCollisionList(), nullptr);
    Look(31);
    ASSERT_NE(ControlOf(spot, "a")->GetCollisionList(), nullptr);
    EXPECT_EQ(*ControlOf(spot, "a")->GetCollisionList(), ElementList{ControlOf(spot, "b")});

    // House c now stands exactly on b and overlaps a as well, but neither pair is in the record.
    // So c stays visible, and a is hidden by b, which has the lower number.
    spot->Find("c")->SetLocalPosition({8, 0, 0});
    Look(14);
    Look(25);
    EXPECT_EQ(Seen(*spot), "mainBuilding b c");
}

TEST_F(ResourceSpots, OverlapsAreRecordedEvenIfTheCameraJumpsOverTheBand) {
    const auto spot = Started(Spot({{"a", 5, 1, 1}, {"b", 8, 1, 2}}));
    // At 16 the radii add up to 2.13 and the houses, 3 apart, do not touch yet. The jump to 100
    // skips the heights at which they would, so the overlap has to be found without an update
    // there. At 28 the sum is 3.73 and b must be hidden.
    for (const float height : {14, 16, 100, 28}) Look(height);
    EXPECT_EQ(Seen(*spot), "mainBuilding a");
}

TEST_F(ResourceSpots, AJumpToTheMinimumHeightAlwaysShowsAllBuildings) {
    Look(40);
    const auto spot = Started(Spot({{"a", 5, 1, 1}, {"b", 6, 1, 2}}));
    // The houses are 1 apart and overlap even at scale 1, yet both must appear at the minimum
    // height. The second round starts from the state that the first has left behind.
    for (int time = 0; time < 2; ++time) {
        Look(40);
        EXPECT_EQ(Seen(*spot), "mainBuilding");
        Look(14);
        EXPECT_EQ(Seen(*spot), "mainBuilding a b");
    }
}

TEST_F(ResourceSpots, ASpotWithoutAMainBuildingIsLoggedAndStaysHidden) {
    const auto spot = Spot({{"a", 5, 1, 1}});
    // The main building is found by its name, so renaming it leaves the spot without one.
    spot->Find("mainBuilding")->SetName("hut");
    const LogRecorder log;
    Started(spot);
    Look(20);
    EXPECT_EQ(Seen(*spot), "");
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("main building not found")));
}

TEST_F(ResourceSpots, AFadeChangesTheSharedMaterialWithTheCamerasHeight) {
    const auto spot = Spot({});
    const Ref<Renderer> faded = AddFade(spot);
    Look(30);
    Started(spot);
    const struct {
        float height, alpha, writesDepth;
        bool castsShadow;
    } cases[] = {{30, 0.5f, 1, false}, {38.5f, 0.075f, 0, false}, {90, 0, 0, false}, {26, 0.7f, 1, true}};
    // The alpha falls evenly with the height, by 0.05 per unit: 0.7 at 26, 0.5 at 30 and 0.075 at
    // 38.5. Shadows end between 0.7 and 0.5, depth writing between 0.5 and 0.075. The last case
    // comes down from 90 and checks that both are switched on again.
    for (const auto& [height, alpha, writesDepth, castsShadow] : cases) {
        Look(height);
        EXPECT_NEAR(faded->SharedMaterial()->GetFloat("_FadeAlpha"), alpha, 1e-3) << height;
        EXPECT_EQ(faded->SharedMaterial()->GetFloat("_ZWrite"), writesDepth) << height;
        EXPECT_EQ(faded->castsShadow, castsShadow) << height;
    }
}

TEST_F(ResourceSpots, SettingASpotUpAgainRegistersItsHandlersOnlyOnce) {
    const auto spot = Spot({{"a", 5, 1, 1}});
    for (int time = 0; time < 3; ++time) Started(spot);
    // Removes the handler once. If it were registered more than once, the recording would continue.
    ControlOf(spot, "a")->UnInit();
    for (const float height : {14, 20, 31}) Look(height);
    EXPECT_EQ(ControlOf(spot, "a")->GetCollisionList(), nullptr);
    // The main building still has its handler, which proves that the pass was recorded at all.
    EXPECT_NE(ControlOf(spot, "mainBuilding")->GetCollisionList(), nullptr);
    // The only candidate is the main building. Repeated setup must replace the list and not add to
    // it.
    EXPECT_EQ(ControlOf(spot, "a")->GetPotentialCollidableBuildingList().size(), 1u);
}

TEST_F(ResourceSpots, ScalesAreFiniteForAnEmptyBandAndAScaleOfZero) {
    // Both limits become 15, so a position within the band would be divided by a width of 0, and
    // the base height of 0 is another possible divisor. The values are changed before the spot and
    // the city are set up.
    KeepScaleConfig& band = *MapCameraMgr::buildingScaleConfig();
    band.maximumCameraHeight = band.minimumCameraHeight;
    band.cameraHeightWhenScaleIsBaseScale = 0;
    const auto spot = Spot({{"a", 5, 1, 1}});
    spot->Find("a")->SetLocalScale({});
    const Ref<Renderer> faded = AddFade(spot);
    faded->Owner().GetComponent<LODFade>()->config->maxCameraHeight = 20;
    Started(spot);
    const auto palace = City(kMiddle)->Owner().Find("palace")->GetComponent<BuildingLODControl>();
    // The heights lie below, at and above the collapsed band, and then return.
    for (const float height : {14, 15, 20, 14}) {
        Look(height);
        for (const float value : {ControlOf(spot, "a")->scaledColliderRadius(), palace->scaledColliderRadius(),
                                  faded->Owner().LocalScale().x, faded->SharedMaterial()->GetFloat("_FadeAlpha")})
            EXPECT_TRUE(std::isfinite(value)) << height;
    }
}

}  // namespace
}  // namespace Qelt::Map
