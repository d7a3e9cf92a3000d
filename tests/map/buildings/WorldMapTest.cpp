// The shipped world with its cities and marches.

#include <map>
#include <set>

#include "engine/graphics/Renderer.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/object/Census.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityLODManager.h"
#include "map/buildings/CityWall.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/camera/MapCameraMgr.h"
#include "map/file/MapBinaryImporter.h"
#include "map/hosts/MapHost.h"
#include "map/hosts/MapMgr.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/map/SmallWorld.h"
#include "tools/map/SquadFigures.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {
namespace {

// Runs the offline host with the shipped bundles on a portrait screen. Places are read from the
// shipped data, and `home` is the position of the first city, which is the player's.
class WorldMapTest : public EngineTest {
protected:
    WorldMapTest() {
        // The bundles come first, because the places and the host's map are loaded from them.
        LoadShippedBundles();
        Screen::SetNativeSize(720, 1280);
        places = WorldPlaces::Load();
        home = places.cities.at(0).position;
        Build(R"({"name": "Host", "components": {"MapOffline": {}, "WorldMap": {}}})");
        RunFrames(10);
    }
    // Any error logged during a test makes it fail, even if all of its own checks have passed.
    ~WorldMapTest() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    void LookAt(Vector3 place, float height) {
        MapCameraMgr::MoveCameraToTargetInstantly(
            MapMgr::CalculateCameraPositionFromLookAtPosition(place.x, place.z, height), {});
        RunFrames(15);
    }

    // Collects components over all root objects. An inactive root is skipped here unless all
    // objects are wanted.
    template <class T>
    static std::vector<Ref<T>> All(Among among = Among::Active) {
        std::vector<Ref<T>> all;
        for (const Ref<SceneObject> root : Scenes::Roots()) {
            if (among == Among::All || root->ActiveInHierarchy())
                std::ranges::copy(root->GetComponentsBelow<T>(among), std::back_inserter(all));
        }
        return all;
    }

    /// The names of the visible parts of the city at that place.
    static std::string CityAt(Vector3 place) {
        for (const Ref<CityLODManager> manager : All<CityLODManager>()) {
            // The positions are compared exactly, so the place must come from the loaded data and
            // not from a calculation.
            if (manager->position() != place) continue;
            const SceneObject& city = manager->Owner();
            // Counts the buildings that are visible, not merely active, and includes the palace. A
            // city reduced to its palace therefore gives "1", and "none" means that no active
            // manager is at that place.
            const auto buildings = std::ranges::count_if(city.GetComponentsBelow<BuildingLODControl>(Among::Active),
                                                         [](auto building) { return building->isVisible(); });
            return std::to_string(buildings) +
                   (city.GetComponentBelow<CityWall>(Among::Active)->isVisible() ? " wall" : "") +
                   (city.Find("Trees")->ActiveInHierarchy() ? " trees" : "");
        }
        return "none";
    }

    WorldPlaces places;
    Vector3 home;
};

TEST_F(WorldMapTest, ThePlayersCityHidesItsBuildingsAndIsCompleteWhenItIsReused) {
    // The camera can only reach a height of 14 after it has entered the city, so it descends in several steps.
    const std::pair<float, const char*> steps[] = {{14, "13 wall trees"}, {50, "5 wall"}, {130, "1"},
                                                   {900, "none"},         {130, "1"},     {50, "5 wall"},
                                                   {14, "13 wall trees"}};
    // The way down repeats the texts of the way up in reverse. At 900 no city object is active, so
    // the later steps check that a city taken into use again has not kept hidden buildings.
    for (const auto& [height, shown] : steps) {
        LookAt(home, height);
        EXPECT_EQ(CityAt(home), shown) << height;
    }
}

TEST_F(WorldMapTest, ANeighbouringCityShowsItsBuildingsWhenItIsTheNearest) {
    // Neither of these is the player's city, so just the nearer one may show its buildings. At 0.2
    // of the way that is the first, at 0.8 the second.
    const Vector3 one = places.cities[1].position, other = places.cities[2].position;
    LookAt(Lerp(one, other, 0.2f), 50);
    EXPECT_EQ(CityAt(one) + ", " + CityAt(other), "5 wall, 1");
    LookAt(Lerp(one, other, 0.8f), 50);
    EXPECT_EQ(CityAt(one) + ", " + CityAt(other), "1, 5 wall");
}

TEST_F(WorldMapTest, EveryMarchHasAPathAndItsSquadWalks) {
    EXPECT_TRUE(log.Contains("Map marches: 50 of 50"));
    const Ref<SquadFigures> squad = All<SquadFigures>().at(0);
    const Vector3 before = squad->Owner().Position();
    RunSeconds(1);
    // A march moves slowly, about 0.45 units per second, so the tolerance also catches a squad
    // that stands still or jumps.
    EXPECT_NEAR(Distance(before, squad->Owner().Position()), 0.45f, 0.05f);
}

TEST_F(WorldMapTest, HousesAndTreesShareTheirDrawCalls) {
    // The heights range from a close view to the whole map, as each of them draws a different set
    // of objects. A run is a group of draws that are issued together.
    for (const float height : {15, 50, 110, 165, 400, 6500}) {
        LookAt(home, height);
        Batch batch;
        batch.AddEnabledCameras();
        EXPECT_LE(batch.List().Runs().size(), 80u) << height << ": the plants may need a second page in the atlas";
    }
}

// Works on the map file and its templates alone. It walks along every rail, finds the tile under
// each point and checks the point against the plants of that tile.
TEST_F(WorldMapTest, NoPlantIsOnARail) {
    PlivetData file = MapBinaryImporterManager::Load(MapHost::kMapFile);
    std::map<int, const config::ModelTemplate*> templates;
    for (const config::ModelTemplate& known : file.modelTemplates.modelTemplates) templates[known.id] = &known;
    const auto& front = SmallWorld::LayerIn<config::GridModelLayerData>(file);
    const auto& railway = SmallWorld::LayerIn<config::RailwayLayerData>(file);

    int plantsBesideRails = 0;
    std::set<std::string> overgrown;
    const auto lookAt = [&](Vector3 place) {
        // The cells are stored row by row. The cast rounds down because the coordinates on the map
        // are not negative.
        const int column = static_cast<int>(place.x / front.tileWidth);
        const int row = static_cast<int>(place.z / front.tileHeight);
        const auto& cell = front.objects.at(row * front.xTileCount + column);
        if (!cell) return;
        const config::ModelTemplate& tile = *templates.at(cell->modelTemplateID);
        // The bounds in a template are relative to the tile's corner, so the point is converted in
        // the same way.
        const Vector2 spot = {place.x - column * front.tileWidth, place.z - row * front.tileHeight};
        for (const auto& level : tile.childrenPrefabs) {
            for (size_t plant = 0; plant < level.childrenPrefabBounds.size(); ++plant) {
                ++plantsBesideRails;
                // A plant's crown may hide the rail behind the plant.
                Rect ground = level.childrenPrefabBounds[plant];
                // The rectangle is cut off at the plant's foot. With bounds from y = 2 and a foot
                // at z = 3, the height becomes 1, however tall the plant is.
                ground.height = level.childrenPrefabPosition[plant].z - ground.y;
                if (ground.Contains(spot)) overgrown.insert(tile.prefabPath);
            }
        }
    };
    for (const auto& record : railway.objects) {
        const auto& rail = dynamic_cast<const config::RailObjectData&>(*record);
        // Records with a negative segment index are skipped.
        if (rail.segmentIndex < 0) continue;
        // Takes one point per unit along the rail's own x axis, turned into the direction of the
        // rail. A length of 3 gives the points 0, 1 and 2.
        for (float out = 0; out < railway.railPrefabLength; ++out)
            lookAt(rail.position + rail.rotation * Vector3{out, 0, 0});
    }
    // Guards against a pass without any comparison, for example if no rail met a tile with plants.
    EXPECT_GT(plantsBesideRails, 0);
    EXPECT_THAT(overgrown, testing::IsEmpty());
}

TEST_F(WorldMapTest, TheMiddleButtonPlacesASpotUnderTheMouse) {
    // The pointer is moved first, because the button press carries no position of its own.
    Input::Post(PointerInput{PointerInput::Action::Move, {100, 200}});
    Input::Post(KeyInput{Key::MiddleButton});
    RunFrames(2);
    const Ref<ResourceBuildingLODManager> spot = All<ResourceBuildingLODManager>().back();
    EXPECT_LT(Distance(spot->position(), MapMgr::ConvertScreenPositionToWorldPosition({100, 200})), 0.01f);
    EXPECT_TRUE(spot->Owner().Find("mainBuilding")->GetComponent<Renderer>()->IsRunning());
}

TEST_F(WorldMapTest, RepeatedLoadingAndUnloadingFreesAllObjects) {
    // Each round adds its counts of roots, components and assets. Equal counts collapse into one
    // entry, so a single entry at the end means that nothing has piled up.
    std::set<std::tuple<size_t, size_t, size_t>> left;
    for (int round = 0; round < 3; ++round) {
        MapMgr::ShowObstacles(true);
        for (const float height : {50, 3000, 200}) LookAt(home, height);
        // Makes sure that the city really exists before the map is unloaded. Otherwise the round
        // would prove little.
        ASSERT_EQ(CityAt(home), "1");
        MapMgr::UnloadMap();
        // The objects are counted after two frames, which leaves time for delayed destruction.
        RunFrames(2);
        EXPECT_THAT(All<BuildingLODManager>(Among::All), testing::IsEmpty());
        left.emplace(Scenes::Roots().size(), All<Component>(Among::All).size(), CountLivingAssets());
        // The next round needs a loaded map, so a failure here ends the test.
        ASSERT_TRUE(MapMgr::LoadMap(MapHost::kMapFile, 0, 0));
        RunFrames(5);
    }
    EXPECT_THAT(left, testing::SizeIs(1));
}

}  // namespace
}  // namespace Qelt::Map
