/*
 * These tests build cities, move the camera over them with Look and compare the names that Seen
 * reports, so they fix which palace, houses, wall and trees appear at which camera height. City
 * does the setup, and visibility is read after Look because that is where the managers are
 * updated. The other tests use the same scene to check the scale events, the wall's collision
 * boxes, the camera's minimum height and what happens when cities are cleaned up or destroyed
 * during an update.
 */
#include <gmock/gmock.h>

#include "engine/graphics/SpriteRenderer.h"
#include "map/camera/CameraNudges.h"
#include "map/camera/CameraZooms.h"
#include "map/camera/MapCameraMgr.h"
#include "tests/map/buildings/BuildingsTest.h"

namespace Qelt::Map {
namespace {

using Cities = BuildingsTest;
using testing::ElementsAre;

// At height 20 the scale is 20 / 15 = 1.33, so two houses of radius 1 overlap when they are less
// than 2.67 apart. In the case of three houses, a at 5 hides b at 7. Because b is then hidden, it
// no longer counts against c at 9, which is 4 away from a and stays.
TEST_F(Cities, OneOfTwoOverlappingElementsIsHidden) {
    const struct {
        const char* what;
        std::vector<House> houses;
        const char* seen;
    } cases[] = {
        {"the earlier of equals", {{"a", 5, 1, 2}, {"b", 6, 1, 2}}, "palace b wall"},
        {"the higher number, first", {{"a", 5, 1, 3}, {"b", 6, 1, 2}}, "palace b wall"},
        {"the higher number, last", {{"a", 5, 1, 2}, {"b", 6, 1, 3}}, "palace a wall"},
        {"the hidden hide nobody", {{"a", 5, 1, 2}, {"b", 7, 1, 3}, {"c", 9, 1, 4}}, "palace a c wall"},
        {"no radius, no overlap", {{"a", 5, 0, 2}, {"b", 5, 1, 3}}, "palace a b wall"},
        {"a house at the wall", {{"a", 48.5f, 1, 2}, {"b", 45, 1, 2}}, "palace b wall"},
    };
    // The camera is inside the band before the first city exists, so each city starts there
    // instead of being entered from below.
    Look(20);
    for (const auto& [what, houses, seen] : cases) {
        const auto city = City(kMiddle, houses);
        Look(20);
        EXPECT_EQ(Seen(city->Owner()), seen) << what;
        // All cases use the same place. A city left over from the previous case would compete with
        // the next one for being the nearest, and the farther one shows just its palace.
        DestroyNow(&city->Owner());
    }
}

TEST_F(Cities, ACityHidesItsBuildingsWhenTheCameraRisesAndShowsThemWhenItSinks) {
    const auto city = City(kMiddle, {{"a", 5, 1, 2}, {"b", 8, 1, 3}});
    std::vector<std::string> events;
    city->SetDownScaleEvent([&](bool rising) { events.push_back(rising ? "in" : "below"); });
    city->SetUpScaleEvent([&](bool rising) { events.push_back(rising ? "above" : "back"); });
    // Houses a and b are 3 apart and touch once twice the scale exceeds 3, which is above height
    // 22.5. At 20 the radii add up to 2.67 and both houses fit, while at 25 they add up to 3.33
    // and b, with the higher number, goes.
    const std::pair<float, const char*> steps[] = {{14, "palace a b wall trees"}, {20, "palace a b wall"},
                                                   {25, "palace a wall"},         {31, "palace"},
                                                   {21, "palace a b wall"},       {14, "palace a b wall trees"}};
    for (const auto& [height, seen] : steps) {
        Look(height);
        EXPECT_EQ(Seen(city->Owner()), seen) << height;
        // The scale stays at 1 below the band and at 2 above it, so 14 gives 1 and 31 gives 2.
        EXPECT_NEAR(city->Owner().Find("a")->LocalScale().x, std::clamp(height / 15, 1.0f, 2.0f), 1e-3) << height;
    }
    // Six steps raise five events, because going from 20 to 25 stays inside the band and crosses
    // no limit.
    EXPECT_THAT(events, ElementsAre("below", "in", "above", "back", "below"));
}

TEST_F(Cities, ACityLooksTheSameHoweverTheCameraHasReachedAHeight) {
    constexpr Vector3 kElsewhere{100, 0, 400};
    const auto city = City(kMiddle, {{"a", 48.5f, 1, 2}, {"b", 8, 1, 3}});
    Look(40);
    Look(20);
    EXPECT_EQ(Seen(city->Owner()), "palace b wall") << "the wall was added last and hides the overlapping house";
    // The height changes while the camera is far from the city. The city must not keep the state
    // from its last visit when the camera comes back at 90.
    for (const float height : {20, 90}) Look(height, kElsewhere);
    Look(90);
    EXPECT_EQ(Seen(city->Owner()), "palace");
    // A height just above 15 still counts as the lower limit, so a rounding error in the camera
    // position does not remove the trees. The extra DoUpdateCity shows that repeating the update
    // at the same height changes nothing.
    for (const float height : {14.0f, 15.0f, 15.00005f}) {
        Look(height);
        city->DoUpdateCity();
        EXPECT_EQ(Seen(city->Owner()), "palace a b wall trees") << height;
    }
    Look(20);
    EXPECT_EQ(Seen(city->Owner()), "palace b wall");
}

// Height 22.5 is the middle of the band, so half of the extra radius 2 is added to the radius 1,
// and the sum is multiplied by the scale 1.5, which gives 3. The offset is scaled too: 2 * 1.5 =
// 3.
TEST_F(Cities, TheExtraColliderRadiusGrowsOverTheBand) {
    const auto house = City(kMiddle, {{"a", 5, 1, 2}})->Owner().Find("a")->GetComponent<BuildingLODControl>();
    house->increasedColliderRadius = 2;
    house->colliderOffset = {0, 0, 2};
    Look(22.5f);
    EXPECT_NEAR(house->scaledColliderRadius(), (1 + 1) * 1.5f, 1e-3);
    EXPECT_NEAR(house->colliderCenter().z, kMiddle.z + 3, 1e-3);
}

// The wall stands on the city's centre, where the palace ends up. At 15.8 the palace is halfway
// between its start at 0.4 and the centre, and the wall stays visible. By 17 the palace has
// arrived and the overlap counts.
TEST_F(Cities, ThePalaceIsTestedAgainstTheWallOnlyAtItsFinalPosition) {
    const auto city = City(kMiddle, {}, /*wallAt=*/0);
    city->SetCityStartPosition(kMiddle + Vector3{0.4f, 0, 0});
    Look(15.8f);
    EXPECT_NEAR(city->Owner().Find("palace")->LocalPosition().x, 0.2f, 1e-3);
    EXPECT_EQ(Seen(city->Owner()), "palace wall");
    Look(17);
    EXPECT_EQ(Seen(city->Owner()), "palace");
}

TEST_F(Cities, AWallUsesRotatedBoxesAndDoesNotHideItsGround) {
    const auto wall = SceneObject::Create("Wall")->AddComponent<CityWall>();
    const auto part = [&](std::string tag) {
        const Ref<SceneObject> object = SceneObject::Create("Part", &wall->Owner());
        object->SetTag(std::move(tag));
        object->AddComponent<BoxCollider>()->size = {4, 1, 1};
        return object->AddComponent<SpriteRenderer>();
    };
    const auto stones = part("wall_collider"), ground = part("wall_ground");
    // The box is 4 * 2 = 8 long, and the turn by 90 degrees lays it along z, from -4 to 4, with x
    // from -0.5 to 0.5. The circle at z = 4.4 is 0.4 from its end and hits. The circle at x = 1.5
    // would hit the unrotated box but misses this one.
    stones->Owner().SetLocalEulerAngles({0, 90, 0});
    stones->Owner().SetLocalScale({2, 1, 1});
    int calls = 0;
    wall->Init([&](bool) { ++calls; });

    EXPECT_TRUE(wall->IsCollideWithCircle({0, 0, 4.4f}, 0.5f));
    EXPECT_FALSE(wall->IsCollideWithCircle({1.5f, 0, 0}, 0.5f));
    // A circle without a radius hits nothing, even in the middle of the box.
    EXPECT_FALSE(wall->IsCollideWithCircle({}, 0));
    wall->SetVisible(false);
    wall->SetVisible(false);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(stones->Enabled());
    EXPECT_TRUE(ground->Enabled());
}

// The own city is full although it is not foreign, the city at 3 is full as the nearest foreign
// one, and the city at 6 is reduced to its palace.
TEST_F(Cities, OnlyThePlayersCityAndTheNearestOneShowMoreThanTheirPalace) {
    const auto cityAt = [](float z) { return City(kMiddle + Vector3{0, 0, z}, {{"a", 1, 0.1f, 2}}); };
    const auto own = cityAt(0), near = cityAt(3), far = cityAt(6);
    own->SetAsPlayerCity(true);
    Look(20);
    EXPECT_EQ(Seen(own->Owner()), "palace a wall");
    EXPECT_EQ(Seen(near->Owner()), "palace a wall");
    EXPECT_EQ(Seen(far->Owner()), "palace");

    Look(14);
    EXPECT_EQ(Seen(far->Owner()), "palace") << "no trees without the other buildings";
    // An inactive city no longer competes, so the far one becomes the nearest foreign city and
    // gets its trees and buildings back.
    near->Owner().SetActive(false);
    Look(14);
    EXPECT_EQ(Seen(far->Owner()), "palace a wall trees");
}

TEST_F(Cities, ACityIsReducedOnlyWhileItIsForeignAndAnotherForeignOneIsNearer) {
    const auto near = City(kMiddle, {{"a", 1, 0.1f, 2}}), far = City(kMiddle + Vector3{0, 0, 3}, {{"a", 1, 0.1f, 2}});
    Look(20);
    EXPECT_EQ(Seen(far->Owner()), "palace");
    far->SetAsPlayerCity(true);
    Look(20);
    EXPECT_EQ(Seen(far->Owner()), "palace a wall");
    far->SetAsPlayerCity(false);
    Look(20);
    EXPECT_EQ(Seen(far->Owner()), "palace");
    // Cleanup alone takes the city out of the comparison. Its object still exists.
    near->Cleanup();
    Look(20);
    EXPECT_EQ(Seen(far->Owner()), "palace a wall");
}

TEST_F(Cities, AListenerOfTheScaleMayUpdateTheCity) {
    const auto city = City(kMiddle);
    Look(20);
    int calls = 0;
    const auto update = [&](bool) {
        // The limit ends the recursion if the nested updates keep raising events, so that a
        // failure shows up as a wrong count and not as an endless loop.
        if (++calls < 100) city->DoUpdateCity();
    };
    city->SetDownScaleEvent(update);
    city->SetUpScaleEvent(update);
    // Exactly at the lower limit, each update raises the event.
    for (const float height : {15, 31}) Look(height);
    EXPECT_GT(calls, 1);
    EXPECT_LT(calls, 10);
}

TEST_F(Cities, TheEventOfThePlayersCityIsRaisedOnceForEachChange) {
    // The returned references are dropped. The cities stay in the scene, because a Ref does not
    // keep its object alive or own it.
    City(kMiddle)->SetAsPlayerCity(true);
    City(kMiddle + Vector3{100, 0, 0});
    std::vector<bool> told;
    CityLODManager::PlayerCityEnterLeaveViewport().Add([&](bool inView) { told.push_back(inView); });
    for (const float x : {0, 1, 100, 101, 0}) Look(20, kMiddle + Vector3{x, 0, 0});
    EXPECT_THAT(told, ElementsAre(true, false, true));
}

TEST_F(Cities, TheMinimumCameraHeightIsLowerInsideACity) {
    const auto city = City(kMiddle);
    const auto& rise = *MapCameraMgr::GetGlobalAction<CameraHeightChange>();
    const Vector3 outside = kMiddle + Vector3{3, 0, 0};
    Look(20);
    // This is a reference to the live setting, so the later checks read its current value.
    const bool& wheelIsLimited = MapCameraMgr::GetGlobalAction<CameraScroll>()->hasHeightLimit;
    EXPECT_FALSE(wheelIsLimited);
    Look(20, outside);
    EXPECT_TRUE(rise.enabled() && wheelIsLimited);
    Look(20);
    EXPECT_FALSE(rise.enabled());
    Look(31, outside);
    EXPECT_FALSE(rise.enabled());
    EXPECT_EQ(MapCameraMgr::currentMinimumHeight, 30);
    Look(29);
    EXPECT_EQ(MapCameraMgr::currentMinimumHeight, 15);
    Look(200);
    city->Cleanup();
    EXPECT_EQ(MapCameraMgr::currentMinimumHeight, 30) << "the limit outside cities";
}

// A jump makes one city lose the camera and another gain it. The loss must not put back the
// outside limit of 30 after the new city has set 15. Jumping both ways covers either creation
// order.
TEST_F(Cities, AfterAJumpIntoAnotherCityTheLimitsOfThatCityApply) {
    const Vector3 places[] = {kMiddle, kMiddle + Vector3{5, 0, 0}};
    for (const Vector3 place : places) City(place);
    const auto& rise = *MapCameraMgr::GetGlobalAction<CameraHeightChange>();
    for (const float height : {20, 30}) {
        for (const int city : {0, 1, 0}) {
            Look(height, places[city]);
            EXPECT_EQ(MapCameraMgr::currentMinimumHeight, 15) << height;
            EXPECT_FALSE(rise.enabled()) << height;
        }
    }
}

TEST_F(Cities, ListenersMayDestroyAndEnableCitiesDuringTheUpdate) {
    const auto first = City(kMiddle, {{"a", 5, 1, 2}, {"b", 8, 1, 3}}), second = City(kMiddle);
    const auto third = City(kMiddle, {{"a", 5, 1, 2}, {"b", 8, 1, 3}});
    for (const auto city : {first, second, third}) city->SetAsPlayerCity(true);
    Look(20);
    third->Owner().SetActive(false);
    // At 25 house b gets hidden, which calls this listener in the middle of the update. It
    // destroys its own city last, since the listener itself belongs to that city's house b.
    first->Owner().Find("b")->GetComponent<BuildingLODControl>()->visiableChangedEvent.Add([=](bool) {
        DestroyNow(&second->Owner());
        third->Owner().SetActive(true);
        DestroyNow(&first->Owner());
    });
    Look(25);
    EXPECT_FALSE(first || second);
    EXPECT_EQ(Seen(third->Owner()), "palace a wall");
}

TEST_F(Cities, ACleanedUpCityIsNotUpdatedUntilItIsSetUpAgain) {
    const auto city = City(kMiddle, {{"a", 5, 1, 2}});
    Look(20);
    city->Cleanup();
    Look(100);
    Look(200);
    EXPECT_EQ(Seen(city->Owner()), "palace a wall");

    // A new setup needs the controls, the city's objects and its info again. Among::All is needed
    // to reach the controls whose objects are inactive as well.
    for (const auto control : city->Owner().GetComponentsBelow<BuildingLODControl>(Among::All))
        control->Init(city, 0, 1);
    city->SetCityGameObjects(city->Owner().Find("wall"), nullptr, nullptr, nullptr);
    city->SetCityInfo(city->Owner().Find("palace"), kMiddle, {}, 2, 7);
    Look(200);
    EXPECT_EQ(Seen(city->Owner()), "palace");
}

TEST_F(Cities, ThePotentialCollisionsAreTheMainBuildingAndNearBuildings) {
    const auto city = City(kMiddle, {{"a", 10, 1, 2}, {"b", 13, 1, 2}, {"c", 20, 1, 2}});
    const auto control = [&](const char* name) { return city->Owner().Find(name)->GetComponent<BuildingLODControl>(); };
    // At the full scale of 2, two houses of radius 1 reach 4 units. House b is 3 away from a and
    // is listed, while c is 10 away and is not. The palace is listed in spite of its distance of
    // 10.
    EXPECT_EQ(control("a")->GetPotentialCollidableBuildingList(), (ElementList{control("palace"), control("b")}));
    EXPECT_EQ(control("palace")->GetPotentialCollidableBuildingList().size(), 4u);
}

}  // namespace
}  // namespace Qelt::Map
