/*
 * Runs the static map interface and the host components through engine frames and checks which
 * objects are visible, where the camera stands and what is logged. A typical test loads the small
 * world, moves the camera, runs frames and compares the counts from Shown. The host tests start a
 * component with StartHost and control it with posted input. The map, the camera manager and the
 * touches are static state that outlives a host within a test, and several tests rely on this. A
 * change to the model has to come before the load that should see it.
 */
#include <random>

#include "engine/object/Census.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapModule.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/touch/TouchManager.h"
#include "tests/support/map/MapFileWriter.h"
#include "tests/support/map/MapTest.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/input/InputMgr.h"
#include "ui/panels/GameHooks.h"

namespace Qelt::Map {
namespace {

using SmallWorld::LayerIn;
using testing::ElementsAre;
using testing::HasSubstr;

class MapMgrTest : public MapTest {
protected:
    static int CountObjectsBelow(const std::vector<Ref<SceneObject>>& objects) {
        int count = 0;
        for (const Ref<SceneObject>& object : objects) count += 1 + CountObjectsBelow(object->Children());
        return count;
    }

    template <class Host>
    void StartHost() {
        // A host may read its map file as soon as it starts, so the assets come first. Tests
        // change the model before they call this.
        ShipAssets();
        SceneObject::Create("Host")->AddComponent<Host>();
        RunFrames(2);
    }

    // The second after the key gives a camera movement that it started time to end, so callers can
    // check the height at once.
    void Press(Key key) {
        Input::Post(KeyInput{key});
        Input::Post(KeyInput{key, /*pressed=*/false});
        RunSeconds(1);
    }
};

TEST_F(MapMgrTest, TheLayersFollowTheCameraThroughAllHeights) {
    LoadWorld();
    std::vector<float> panelsHeard;
    std::vector<int> lods;
    ::UI::GameHooks::Get().map.zoomChanged.Add([&](float zoom) { panelsHeard.push_back(zoom); });
    MapMgr::MapLODChangeEvent().Add([&](int lod, float) { lods.push_back(lod); });
    RunMapFrames();
    // The height and the distance behind the target are equal, which means a pitch of 45 degrees:
    // with the target at z = 240 and a height of 20, the camera stands at z = 240 - 20 = 220.
    EXPECT_EQ(MapMgr::MapCameraRoot()->Position(), (Vector3{240, 20, 220}));
    EXPECT_LT(Distance(MapMgr::ConvertScreenPositionToWorldPosition({360, 640}), {240, 0, 240}), 0.01f);
    EXPECT_LT(Distance(MapMgr::GetMapHitPosition(0, 0), MapMgr::ConvertScreenPositionToWorldPosition({0, 0})), 0.01f);
    EXPECT_TRUE(Shown("LayerGround").contains("Grass") && Shown("LayerFront").contains("Tree") &&
                Shown("LayerDecoration").contains("Flower"));

    MoveCamera(240, 240, 180);
    // The listener has to receive exactly 1.5, so the extra 0.00005 must be rounded away before
    // the panels hear of it.
    MapMgr::SetZoom(1.50005f);
    RunMapFrames();
    EXPECT_THAT(panelsHeard, ElementsAre(1.5f));
    EXPECT_THAT(Shown("LayerFront"), ElementsAre(testing::Key("Grove"), testing::Key("Knoll")));
    MapMgr::SetLayerVisible("LayerFront", false);
    EXPECT_EQ(Shown("LayerFront"), Counts());

    MoveCamera(240, 240, 5000);
    RunMapFrames();
    EXPECT_EQ(Shown("LayerGround"), (Counts{{"Block", 4}}));
    EXPECT_THAT(lods, ElementsAre(1, 2));
    TheMap().RefreshObjectsInViewport();
    EXPECT_EQ(MapMgr::GetMapLayerCurrentLOD("LayerDynamicObject"), 2);
    EXPECT_EQ(Shown("LayerGround"), (Counts{{"Block", 4}}));
    EXPECT_EQ(MapMgr::GetLODFromCameraHeight(61), 1);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::IsEmpty());
}

TEST_F(MapMgrTest, AWiderWindowShowsMoreObjectsEvenIfTheCameraDoesNotMove) {
    LoadWorld();
    MoveCamera(240, 240, 50);
    RunMapFrames();
    const Counts before = Shown("LayerDecoration");
    Screen::SetNativeSize(7200, 1280);
    RunMapFrames();
    const Counts wide = Shown("LayerDecoration");
    EXPECT_GT(wide.at("Flower"), before.at("Flower"));
    MoveCamera(240, 240, 50);
    RunMapFrames();
    EXPECT_EQ(Shown("LayerDecoration"), wide);
}

TEST_F(MapMgrTest, TheFrontLayerIsNotUpdatedWhileTheCameraIsHigh) {
    LoadWorld();
    MoveCamera(240, 240, 4000);
    // The heights 3001 and 2999 lie on either side of the limit for the front layer. At 3001 it
    // keeps LOD 0 from the load, although the camera is far up; at 2999 it is updated again and
    // goes straight to LOD 2.
    MoveCamera(240, 240, 3001);
    RunMapFrames();
    EXPECT_EQ(MapMgr::GetMapLayerCurrentLOD("LayerFront"), 0);
    MoveCamera(240, 240, 2999);
    RunMapFrames();
    EXPECT_EQ(MapMgr::GetMapLayerCurrentLOD("LayerFront"), 2);
}

TEST_F(MapMgrTest, TenRoundsOfLoadingAndUnloadingFreeAllObjects) {
    // A set keeps equal pairs once. If each round leaves the same number of scene objects and
    // living assets behind, ten rounds give one element, and a leak adds a second.
    std::set<std::pair<int, size_t>> left;
    for (int round = 0; round < 10; ++round) {
        LoadWorld();
        std::vector<std::weak_ptr<BaseObject>> records;
        for (const int id :
             {int{SmallWorld::kTile}, -1, -20, SmallWorld::kFirstFlower + 1, SmallWorld::kFirstFrontTile + 1}) {
            records.push_back(TheMap().FindObject(id)->weak_from_this());
        }
        for (const float height : {20, 100, 1000, 40}) {
            MoveCamera(40.0f * round + height / 10, 240, height);
            MapMgr::OnShowNPC(round, MapMgr::GetLookAtPosition(), 20);
            RunMapFrames(2);
        }
        if (round % 2) {
            // Odd rounds unload a map that is still busy. With no time budget, little of the
            // queued work is done in a frame, and the assertion makes sure that some is left. The
            // number of frames grows with the round, so the unload interrupts the work at
            // different points.
            TheMap().frameActionManager().maxExecuteTimePerFrame = 0;
            MoveCamera(240, 240, 200);
            RunMapFrames(round);
            ASSERT_FALSE(TheMap().IsIdle());
            MapMgr::SetLayerVisible("LayerFront", false);
        }
        MapMgr::UnloadMap();
        RunFrame();
        for (const auto& record : records) EXPECT_TRUE(record.expired());
        left.emplace(CountObjectsBelow(Scenes::Roots()), CountLivingAssets());
    }
    EXPECT_THAT(left, testing::SizeIs(1));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MapMgrTest, AfterAFailedLoadThereIsNoMapAndQueriesReturnZeros) {
    const Bytes file = WriteMapFile(model);
    assets["Assets/Half.bytes"] = AsText(file).substr(0, file.size() / 2);
    for (const std::string path : {"Assets/Half.bytes", "Assets/None.bytes"}) {
        // A world is loaded first in both rounds, so the test also shows that a failed load ends
        // the map that was there before.
        LoadWorld();
        log.Clear();
        EXPECT_FALSE(MapMgr::LoadMap(path, 0, 0));
        EXPECT_FALSE(MapMgr::IsLoaded() || Map::currentMap());

        MoveCamera(1, 2, 30);
        MapMgr::OnShowNPC(1, {}, 1);
        MapMgr::ReplacePrefab("a", "b");
        RunMapFrames();
        EXPECT_EQ(MapMgr::GetMapSize() + MapMgr::GetViewportSize(1, 1) + MapMgr::viewport().Size(), Vector2::Zero());
        EXPECT_EQ(MapMgr::GetZoom() + MapMgr::GetLODFromCameraHeight(99) + MapMgr::GetMapLayerCurrentLOD("LayerFront"),
                  0);
        EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr(path)));
    }
    MapMgr::ZoomChangeEvent().Add([](float) { FAIL(); });
    EXPECT_TRUE(log.Contains("map is not created! ZoomChangeEvent is not valid yet!"));
    // If the rejected listener had been kept for the next map, a zoom change during this load
    // would run its FAIL.
    LoadWorld();
}

TEST_F(MapMgrTest, ABadLayerIsLeftOutWithOneErrorAndTheOthersLoad) {
    using Front = config::GridModelLayerData;
    using Decorations = config::ComplexGridModelLayerData;
    // Each entry pairs the layer that must be missing with a change that spoils its data. The
    // functions look the layer up when they are called, so they work on the new model that the
    // loop creates for each fault, and the damage does not add up.
    const std::vector<std::pair<std::string, std::function<void()>>> faults{
        {"LayerFront", [&] { LayerIn<Front>(model).tileWidth = 0; }},
        {"LayerFront", [&] { LayerIn<Front>(model).gridType = GridType{7}; }},
        {"LayerFront", [&] { LayerIn<Front>(model).objects[5]->position.z = NAN; }},
        {"LayerFront", [&] { LayerIn<config::MapLayerData>(model).name += "LayerFront"; }},
        {"LayerDecoration", [&] { LayerIn<Decorations>(model).xTileCount = 1 << 30; }},
        {"LayerDecoration", [&] { LayerIn<Decorations>(model).zTileCount = -1; }},
        {"LayerGround", [&] { LayerIn<config::BlendTerrainLayerData>(model).offset.x = INFINITY; }},
        {"LayerLOD", [&] { LayerIn<config::LODLayerData>(model).config->lodConfigs[1].changeZoom = NAN; }},
    };
    LoadWorld();
    const int allLayers = TheMap().GetMapLayerCount();
    for (const auto& [name, damage] : faults) {
        model = SmallWorld::Model();
        damage();
        log.Clear();
        LoadWorld();
        RunMapFrames(2);
        EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr(name + " is left out")));
        EXPECT_EQ(TheMap().GetMapLayer(name), nullptr);
        EXPECT_EQ(TheMap().GetMapLayerCount(), allLayers - 1);
    }
}

TEST_F(MapMgrTest, ObjectsWithAnUnknownTemplateAreInvisibleAndLoggedOncePerLayer) {
    for (const auto& tile : LayerIn<config::GridModelLayerData>(model).objects) tile->modelTemplateID = 999;
    // This id exists, but it belongs to a front tile and not to a template. A lookup that checks
    // the id alone would take the wrong kind of object.
    for (const auto& flower : LayerIn<config::ComplexGridModelLayerData>(model).objects)
        flower->modelTemplateID = SmallWorld::kFirstFrontTile;
    LoadWorld();
    MoveCamera(0, 0, 20);
    MapMgr::OnShowNPC(1, {10, 0, 10}, 5);
    RunMapFrames(2);
    EXPECT_EQ(Shown("LayerFront").size() + Shown("LayerDecoration").size(), 0u);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("64 objects"), HasSubstr("16 objects")));
}

TEST_F(MapMgrTest, PicksObjectsOnTheRayFromTheCamera) {
    LoadWorld();
    const Ref<SceneObject> city = Build(
        R"({"name": "City", "position": [240, 0, 240], "children": [{"name": "Wall", "components": {"BoxCollider": {}}}]})");
    int clicks = 0;
    EventTriggerListener::Get(city)->onClick().Add([&](auto&&...) { ++clicks; });
    // The collider is on the wall and the listener on its parent. Raycast must still return the
    // wall, while RaycastAll finds nothing at the same point, so the two are not interchangeable.
    EXPECT_EQ(MapMgr::Raycast<EventTriggerListener>({240, 0, 240}), city->Find("Wall"));
    EXPECT_FALSE(MapMgr::RaycastAll<EventTriggerListener>({240, 0, 240}));
    EXPECT_FALSE(MapMgr::MapOnTap({250, 0, 240}));
    EXPECT_EQ(MapMgr::MapOnTap({240, 0, 240}), city->Find("Wall"));
    RunFrame();
    EXPECT_EQ(clicks, 1);
}

TEST_F(MapMgrTest, TheOfflineHostLoadsTheFileAndHandlesItsKeys) {
    model.map.width = model.map.height = 7200;
    StartHost<MapOffline>();
    EXPECT_TRUE(Shown("LayerFront").contains("Tree"));
    Press(Key::Z);
    EXPECT_NEAR(TheMap().GetCameraHeight(), 6000, 1);
    Press(Key::Z);
    EXPECT_NEAR(TheMap().GetCameraHeight(), 30, 0.1f);
    EXPECT_LT(Distance(MapMgr::GetLookAtPosition(), {3600, 0, 3600}), 1);

    Press(Key::C);
    EXPECT_NEAR(MapMgr::MapCameraRoot()->EulerAngles().x, 5, 0.1f);
    EXPECT_EQ(MapMgr::MapCamera()->farClip, 500);
    EXPECT_NEAR(TheMap().GetCameraHeight(), 4.36f, 0.01f);
    const auto seen = [] { return MapMgr::CalculateLookAtPositionFromCameraPose(MapMgr::MapCameraRoot()->Position()); };
    EXPECT_LT(Distance(MapMgr::GetLookAtPosition(), seen()), 0.1f);
    // The end of the tilt leads to height 20, not back to the 30 from before it. The stored
    // look-at point must match the one computed from the real pose of the camera.
    Press(Key::C);
    EXPECT_NEAR(MapMgr::MapCameraRoot()->EulerAngles().x, 45, 0.1f);
    EXPECT_NEAR(TheMap().GetCameraHeight(), 20, 0.01f);
    EXPECT_LT(Distance(MapMgr::GetLookAtPosition(), seen()), 0.01f);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());

    const float leastHeight = MapCameraMgr::currentMinimumHeight;
    // The host is destroyed while the camera is tilted, but the camera stays. The first C for the
    // new host must therefore end the old tilt and not begin another.
    Press(Key::C);
    DestroyNow(Scenes::Find("Host"));
    StartHost<MapOffline>();
    Press(Key::C);
    EXPECT_NEAR(TheMap().GetCameraHeight(), 20, 0.01f) << "a new host ends the tilt";
    EXPECT_EQ(MapCameraMgr::currentMinimumHeight, leastHeight);
}

TEST_F(MapMgrTest, ANewCameraIsNotTilted) {
    StartHost<MapModule>();
    Press(Key::C);
    DestroyNow(Scenes::Find("Host"));
    // Without the map root the tilted camera is gone too, so C must begin a tilt here, unlike with
    // a host that takes over the old camera.
    DestroyNow(Scenes::Find(MapDef::MAP_ROOT_NAME));
    StartHost<MapOffline>();
    EXPECT_NE(MapMgr::MapCamera()->farClip, 1000) << "clip plane updates are on";
    Press(Key::C);
    EXPECT_NEAR(MapMgr::MapCameraRoot()->EulerAngles().x, 5, 0.1f);
}

TEST_F(MapMgrTest, TheVisibleObjectsDoNotDependOnThePathOfTheCamera) {
    StartHost<MapOffline>();
    // A fixed seed repeats the same sequence of numbers in each run.
    std::mt19937 dice(1);
    // The factor ends at 0.999, so a point stays inside the screen: a width of 720 gives at most
    // 719.28.
    const auto upTo = [&](float most) { return static_cast<float>(dice() % 1000) / 1000 * most; };
    const auto point = [&] { return Vector2{upTo(Screen::Width()), upTo(Screen::Height())}; };
    const auto touch = [&](PointerInput::Action action) {
        Input::Post(PointerInput{action, point()});
        RunFrame();
    };
    const std::function<void()> acts[] = {
        [&] {
            for (const auto action :
                 {PointerInput::Action::Press, PointerInput::Action::Move, PointerInput::Action::Release})
                touch(action);
        },
        [&] {
            Input::Post(WheelInput{{0, std::round(upTo(60)) - 30}});
        },
        [&] { Screen::SetNativeSize(300 + upTo(2000), 300 + upTo(2000)); },
        [&] { Press(Key::P); },
        [&] { Press(Key::Z); },
        [&] { Press(Key::C), Press(Key::C); },
    };
    // Adds up widths in hundredths for each name, so a wrong scale is noticed as well as a wrong
    // number of objects: two objects of scale 0.5 give 100. Rounding hides tiny differences
    // between floats.
    const auto sights = [] {
        std::map<std::string, float> sizes;
        for (const char* layer : {"LayerGround", "LayerFront", "LayerDecoration"}) {
            for (const Ref<SceneObject>& object : ShownObjects(layer))
                sizes[object->Name()] += std::round(object->LocalScale().x * 100);
        }
        return sizes;
    };
    for (int round = 0; round < 100; ++round) {
        for (int act = 0; act < 4; ++act) acts[dice() % std::size(acts)]();
        RunSeconds(4);
        // Near the border of two LODs, the result depends on the previous LOD. Above zoom 3, the front layer is not
        // updated.
        const float zoom = MapMgr::GetZoom();
        if (std::abs(zoom - std::round(zoom)) < 0.12f || zoom > 3) continue;
        const auto seen = sights();
        const Vector3 lookAt = MapMgr::GetLookAtPosition();
        // A new map at the same point has no history, so it serves as the reference for what the
        // long path led to. The next round goes on from it.
        MapMgr::LoadMap(model, lookAt.x, lookAt.z);
        RunFrames(5);
        EXPECT_EQ(sights(), seen) << "round " << round;
    }
}

TEST_F(MapMgrTest, TheExampleInTheHeaderCanBeDragged) {
    ShipAssets();
    MapMgr::Init();
    MapMgr::LoadMap(MapHost::kMapFile, 240, 240);
    // The camera manager reports a drag to this listener, and the listener passes it on to the
    // map. Without it, the look-at point would stay where it was.
    MapCameraMgr::SetCameraPositionChangingListener([](Vector3 lookAt, float cameraHeight, float zoom) {
        MapMgr::SetLookAtPosition(lookAt.x, lookAt.z, cameraHeight);
        MapMgr::SetZoom(zoom);
    });
    for (const float y : {640, 600, 560}) {
        Input::Post(PointerInput{y == 640 ? PointerInput::Action::Press : PointerInput::Action::Move, {360, y}});
        RunFrame();
        InputMgr::Update();
        MapMgr::LateUpdate();
    }
    EXPECT_GT(MapMgr::GetLookAtPosition().z, 241);
}

TEST_F(MapMgrTest, AHostWithADamagedFileLogsOneErrorAndDoesNotThrow) {
    const Bytes file = CompressMapFile(WriteMapFile(model));
    assets[MapHost::kMapFile] = AsText(file).substr(0, file.size() / 2);
    StartHost<MapOffline>();
    Press(Key::Z);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr(MapHost::kMapFile)));
}

TEST_F(MapMgrTest, ANewMapUnloadsTheLastOne) {
    LoadWorld();
    const std::weak_ptr<BaseObject> record = TheMap().FindObject(SmallWorld::kFirstFrontTile)->weak_from_this();
    {
        // Creating a map is enough to end the last one, even before anything is loaded into it.
        Map other;
        EXPECT_TRUE(record.expired());
        EXPECT_FALSE(MapMgr::IsLoaded());
        EXPECT_TRUE(MapMgr::Layers().empty());
        RunMapFrames();
        MoveCamera(240, 240, 40);
        // MapMgr did not load this map, so its unload must leave it alone.
        MapMgr::UnloadMap();
        EXPECT_EQ(Map::currentMap(), &other);
        // The newer map replaces the other one while that is still in scope. The destructor of the
        // other runs at the closing brace and must not take the new map with it.
        LoadWorld();
    }
    RunMapFrames();
    EXPECT_TRUE(Shown("LayerFront").contains("Tree"));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MapMgrTest, TheHostThatLoadsLastControlsTheMapTheCameraAndTheTouches) {
    model.map.width = model.map.height = 7200;
    const std::function<void()> starts[] = {[&] { StartHost<MapOffline>(); }, [&] { StartHost<MapModule>(); }};
    // The order covers each change of host: 0 to 1, 1 to 1, 1 to 0 and 0 to 0. The earlier hosts
    // are not destroyed, so they could still interfere.
    for (const int last : {0, 1, 1, 0, 0}) {
        starts[last]();
        EXPECT_EQ(MapMgr::IsLoaded(), last == 0);
        EXPECT_EQ(Camera::InDrawingOrder().size(), 1u) << "a second camera would cover the map";

        MapCameraMgr::MoveCameraToTarget(3600, 3600, /*duration=*/1, {}, /*forceMoving=*/false, /*clampToBorder=*/true);
        // Two updates per frame would count 0.8 seconds as 1.6, and the move of one second would
        // be over.
        RunSeconds(0.8);
        EXPECT_TRUE(MapCameraMgr::isMovingToTarget) << "the camera is updated only once a frame";
        RunSeconds(0.4);
        EXPECT_FALSE(MapCameraMgr::isMovingToTarget);

        if (last == 1) {
            EXPECT_FALSE(MapMgr::LoadMap("Assets/None.bytes", 0, 0));
            log.Clear();
        }
        int doubleClicks = 0;
        const GestureManager::Listener countClick = [&](Gesture&) { ++doubleClicks; };
        GestureManager::RegisterGestureListener(GestureType::DoubleClick, countClick);
        for (const auto action :
             {PointerInput::Action::Press, PointerInput::Action::Move, PointerInput::Action::Release}) {
            Input::Post(PointerInput{action, {360, action == PointerInput::Action::Press ? 640.f : 600.f}});
            RunFrame();
        }
        // The listener refers to a local counter, so it has to go before the round ends.
        GestureManager::UnregisterGestureListener(GestureType::DoubleClick, countClick);
        EXPECT_GT(TheMap().viewCenter().z, 3601);
        EXPECT_EQ(doubleClicks, 0);

        // If two hosts handled the key, the second would undo the jump of the first.
        Press(Key::Z);
        EXPECT_NEAR(MapMgr::MapCameraRoot()->Position().y, 6000, 1);
        Press(Key::Z);
        EXPECT_NEAR(MapMgr::MapCameraRoot()->Position().y, 30, 0.1f);
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MapMgrTest, TheModuleHostCreatesOnlyTheGround) {
    StartHost<MapModule>();
    EXPECT_FALSE(MapMgr::IsLoaded());
    ASSERT_EQ(TheMap().GetMapLayerCount(), 1);
    EXPECT_EQ(TheMap().GetCameraHeight(), 40);
    EXPECT_GT(TheMap().GetMapLayer(0)->GetLayerView().ShownCount(), 0);
    EXPECT_TRUE(log.Contains("load more layers: LayerFront"));
    Press(Key::M);
    RunSeconds(1.5);
    EXPECT_EQ(TheMap().GetMapLayer(0)->GetCurrentLOD(), 2);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MapMgrTest, ANewMapStopsTheCameraMovesOfTheLastOne) {
    model.map.width = model.map.height = 7200;
    const auto move = [](float duration, Callback<> onArrival) {
        MapCameraMgr::MoveCameraToTarget(3600, 3600, duration, onArrival, /*forceMoving=*/false,
                                         /*clampToBorder=*/true);
    };
    int arrivals = 0;
    StartHost<MapModule>();
    move(1, [&] { ++arrivals; });
    RunSeconds(0.5);
    StartHost<MapOffline>();
    EXPECT_EQ(Camera::InDrawingOrder().size(), 1u) << "the second host uses the camera of the first";
    // The half second before and this one would complete the move, so the callback would have run
    // if the move had survived.
    RunSeconds(1);
    EXPECT_EQ(MapMgr::GetLookAtPosition(), Vector3());
    EXPECT_EQ(arrivals, 0);

    StartHost<MapModule>();
    // The callback loads a map while the camera manager is still handling the arrival. The target
    // 3600 of the old move must not overwrite the new look-at point.
    move(0, [&] { MapMgr::LoadMap(model, 240, 240); });
    RunFrames(2);
    EXPECT_EQ(MapMgr::GetLookAtPosition(), (Vector3{240, 0, 240}));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MapMgrTest, TheModuleHostDoesNotUpdateTheMapOfAnotherHost) {
    StartHost<MapModule>();
    LoadWorld();
    // LoadWorld has replaced the map of the module, so its camera move must not reach the new one.
    MapCameraMgr::MoveCameraToTarget(240, 340, /*duration=*/0, {}, /*forceMoving=*/false, /*clampToBorder=*/true);
    RunFrames(2);
    EXPECT_EQ(MapMgr::GetLookAtPosition(), (Vector3{240, 0, 240}));
}

TEST_F(MapMgrTest, UnloadingTheMapCancelsItsTouches) {
    StartHost<MapOffline>();
    Input::Post(PointerInput{PointerInput::Action::Press, {360, 640}});
    RunFrame();
    EXPECT_EQ(TouchManager::touchCount(), 1);
    MapMgr::UnloadMap();
    // The release arrives while there is no map. The touch must not be left over for the next one.
    Input::Post(PointerInput{PointerInput::Action::Release, {360, 640}});
    RunFrame();
    MapMgr::LoadMap(model, 240, 240);
    EXPECT_EQ(TouchManager::touchCount(), 0);
}

}  // namespace
}  // namespace Qelt::Map
