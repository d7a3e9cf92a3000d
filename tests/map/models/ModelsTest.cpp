/*
 * Tests the models of map objects from the choice of a prefab to its size on screen. Templates
 * turn a prefab path into its LOD variants, and pools hand out and take back the objects made from
 * them. Group and crossfade models decide which of these objects exist at a LOD, and loading tasks
 * create models in order of priority within a time budget. The last tests move the camera through
 * a band of heights and check how layers and buildings are scaled. Where frames matter, a test
 * runs them itself, because destruction and scale updates take effect in a frame.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Primitives.h"
#include "engine/graphics/assets/Material.h"
#include "engine/physics/MeshCollider.h"
#include "map/kernel/CameraRig.h"
#include "map/models/GameObjectBoundsCalculator.h"
#include "map/models/KeepScale.h"
#include "map/models/KeepScaleUpdater.h"
#include "map/models/MapObjectData.h"
#include "map/models/ModelLODGroup.h"
#include "map/models/ModelLoadingTask.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using SmallWorld::PathOf;
using testing::ElementsAre;

using MapModelsTest = MapTest;

TEST_F(MapModelsTest, ATemplateFindsItsVariantsByName) {
    // Gap lacks LOD 1 and Late lacks LOD 0. In the last two names the LOD marker is not a number
    // at the end, so they have no variants.
    for (const char* name : {"Gap_lod0", "Gap_lod2", "Late_lod1", "Late_lod2", "Odd_lod2_big", "_lod/Plain"})
        assets[PathOf(name)] = "{}";
    LoadWithoutLayers();
    const struct {
        const char* asked;
        std::vector<int> variants;
        const char* shownFar;
    } cases[] = {{"House_lod1", {0, 1}, "House_lod1"},
                 {"Gap_lod0", {0, 2}, "Gap_lod0"},
                 {"Late_lod2", {1, 2}, "Late_lod1"},
                 {"Odd_lod2_big", {}, "Odd_lod2_big"},
                 {"_lod/Plain", {}, "_lod/Plain"}};
    for (const auto& [asked, variants, shownFar] : cases) {
        const ModelTemplate& made = *TheMap().GetOrCreateModelTemplate(0, PathOf(asked));
        EXPECT_EQ(made.existedLODs(), variants) << asked;
        // LOD 7 is beyond all variants, yet it does not simply select the highest one: Gap, with 0
        // and 2, gives 0, and Late, with 1 and 2, gives 1.
        EXPECT_EQ(made.GetLODPrefabPath(7), PathOf(shownFar));
    }
    EXPECT_EQ(TheMap().GetOrCreateModelTemplate(5, PathOf("Missing")), nullptr);
    // The failed request must not leave entity 5 with a template.
    EXPECT_EQ(TheMap().GetEntityModelTemplate(5), nullptr);

    const ModelTemplate* house = TheMap().GetOrCreateModelTemplate(9, PathOf("House_lod0"));
    TheMap().GetOrCreateModelTemplate(4, PathOf("House_lod0"));
    std::vector<int> users;
    TheMap().data().modelTemplateManager().FindReference(house->id(), users);
    // Both entities share one template, and the users are listed in the order of their requests.
    EXPECT_THAT(users, ElementsAre(9, 4));
    MapMgr::ReplacePrefab(PathOf("House_lod0"), PathOf("Rock"));
    EXPECT_EQ(house->GetLODPrefabPath(1), PathOf("Rock")) << "the old variants are no longer used";
}

TEST_F(MapModelsTest, AnObjectReturnsToItsPoolOrIsDestroyed) {
    const Ref<SceneObject> parent = SceneObject::Create("Parent");
    int masters = 0;
    OptimizedGameObjectPool pool([&](int, int) { return ++masters, SceneObject::Create("Master"); }, parent);
    PooledObject first = pool.Require(5, 1), second = pool.Require(5, 1);
    const Ref<SceneObject> a = first.Get(), b = second.Get();
    EXPECT_EQ(a->Parent(), parent);
    first.Release();
    // The assignment also returns b to the pool. A second master is made because the second key
    // differs, while the two objects of (5, 1) shared one.
    second = pool.Require(5, 2);
    EXPECT_FALSE(a->IsActiveItself() || b->IsActiveItself());
    EXPECT_EQ(masters, 2);

    first = pool.Require(5, 1);
    // Objects are reused last in, first out: a was returned before b.
    EXPECT_EQ(first.Get(), b);
    // Two objects are still in use here. When their handles are emptied after Clear, they must be
    // destroyed instead of going back to the pool.
    pool.Clear();
    first = {};
    second = {};
    RunFrame();
    EXPECT_EQ(parent->ChildCount(), 0);
}

TEST_F(MapModelsTest, TheBoundsOfAnObjectAreThoseOfItsCollidersIfItHasAny) {
    const Ref<SceneObject> cube = Primitives::Create(Primitives::Shape::Cube, "Cube");
    cube->SetPosition({100, 0, 50});
    cube->SetLocalScale({2, 2, 2});
    // With the transform reset, the unit cube is measured at the origin and without its scale.
    // Otherwise its side is 2 around (100, 50), which begins at (99, 49).
    EXPECT_EQ(GameObjectBoundsCalculator::CalculateRect(cube, /*resetTransform=*/true), (Rect{-0.5f, -0.5f, 1, 1}));
    EXPECT_EQ(GameObjectBoundsCalculator::CalculateRect(cube, /*resetTransform=*/false), (Rect{99, 49, 2, 2}));

    const Ref<SceneObject> core = SceneObject::Create("Core", cube);
    core->AddComponent<MeshCollider>()->mesh = Primitives::MeshOf(Primitives::Shape::Cube);
    core->SetLocalScale(Vector3::One() / 2);
    // The collider's side is 2 * 0.5 = 1, and it replaces the bounds of the larger visible cube
    // instead of extending them.
    EXPECT_EQ(GameObjectBoundsCalculator::CalculateRect(cube, /*resetTransform=*/false), (Rect{99.5f, 49.5f, 1, 1}));
}

TEST_F(MapModelsTest, TheLeaderOfAGroupReplacesItsMembersAtOneLOD) {
    LoadWithoutLayers();
    // The manager is a temporary, so the group's pointer is copied to keep it usable after this
    // statement.
    const auto group = Utils::CreateLODGroupManager(*model.GetMapLayerData("LayerRailway")).groups().at(0);
    const Placement place{{1, 2, 3}, {}, {4, 5, 6}};
    const Model member = GroupLODModel::Require(SmallWorld::kHouse, 2, group.get(), /*isLeader=*/false, place);
    // At the group's LOD a member has no object because the leader stands for it, but the model
    // still reports its scale. At LOD 1 the same member is shown by itself.
    EXPECT_FALSE(member->gameObject());
    EXPECT_EQ(member->scaling(), place.scale);
    EXPECT_TRUE(GroupLODModel::Require(SmallWorld::kHouse, 2, group.get(), /*isLeader=*/true, place)->active());
    EXPECT_TRUE(GroupLODModel::Require(SmallWorld::kHouse, 1, group.get(), /*isLeader=*/false, place)->active());
}

TEST_F(MapModelsTest, ACrossfadeDependsOnTheHeightFromItsCreation) {
    assets["Assets/Test/Far.mat"] = "{}";
    assets[PathOf("House_lod1")] =
        R"({"name": "Far", "components": {"MeshRenderer": {"material": "Assets/Test/Far.mat"}},
                                       "children": [{"name": "Near", "components": {"HideLastLOD": {}}}]})";
    LoadWithoutLayers();
    const auto fadeAt = [](float height, float lower, float upper) {
        // The height is set first because the model computes its alpha on creation, before any
        // update: (125 - 100) / (200 - 100) = 0.25.
        MoveCamera(0, 0, height);
        return CrossfadeModel::Require(SmallWorld::kHouse, {0, 1, lower, upper, /*keepOldLOD=*/true}, {});
    };
    Model fading = fadeAt(125, 100, 200);
    // During the fade both LODs exist, and the new one is the first child.
    ASSERT_EQ(fading->gameObject()->ChildCount(), 2);
    const Ref<Material> far = fading->gameObject()->Child(0).GetComponent<MeshRenderer>()->SharedMaterial();
    const Ref<SceneObject> near = fading->gameObject()->Child(0).Find("Near");
    EXPECT_FLOAT_EQ(far->GetFloat("_Alpha"), 0.25f);

    MoveCamera(0, 0, 200);
    TheMap().Update();
    EXPECT_EQ(far->GetFloat("_Alpha"), 1);
    // Near carries HideLastLOD, so it disappears when the fade is complete.
    EXPECT_FALSE(near->IsActiveItself());

    // The next model uses the same pooled objects. Its fade begins and ends at the same height.
    fading.reset();
    // The reused objects must not keep the finished state of the previous fade: Near is shown
    // again and alpha is back to 0. With equal limits the fade is a step, without a division by
    // their difference of 0.
    fading = fadeAt(99, 100, 100);
    EXPECT_TRUE(near->ActiveInHierarchy());
    EXPECT_EQ(far->GetFloat("_Alpha"), 0);
    CrossfadeModel::UpdateAll(100);
    EXPECT_FALSE(near->IsActiveItself());

    // With the same LOD on both sides there is nothing to fade, so one child is enough.
    EXPECT_EQ(CrossfadeModel::Require(SmallWorld::kHouse, {1, 1}, {})->gameObject()->ChildCount(), 1);
}

TEST_F(MapModelsTest, ModelsAreLoadedByPriorityWithinTheTimeBudget) {
    LoadWithoutLayers();
    ModelLoadingTaskManager& tasks = TheMap().loadingTaskManager();
    std::vector<int> loaded;
    const auto add = [&](int id, float priority) {
        BaseObject::Create<ModelData>(id, kNoObjectFlag, Placement(), SmallWorld::kHouse);
        const auto note = [&, id](Model made, bool success) {
            // Cancelling the task from its own callback must be harmless, although the manager is
            // still working on it.
            tasks.CancelTask(id);
            EXPECT_TRUE(success && made->active());
            loaded.push_back(id);
            // Makes each load take time on the test's clock, so that the budget can run out.
            clock.Advance(0.0011);
        };
        return tasks.AddTask(
            std::make_unique<MapObjectModelLoadingTask>(ModelLoadingTask::Request{id, note, priority}, 0));
    };
    for (const auto& [id, priority] :
         std::map<int, float>{{51, 5}, {52, 3}, {53, 4}, {54, 4}, {55, 1}, {56, 2}, {57, NAN}})
        add(id, priority);
    // A second task for an id is refused and does not change the first: 51 keeps its priority of 5
    // and is loaded late.
    EXPECT_FALSE(add(51, 0));
    tasks.CancelTask(55);
    TheMap().DestroyObject(56);

    tasks.Update();
    // Lower values come first, and 52 leads after 55 is cancelled and 56 destroyed. Of two equal
    // priorities the later task wins, so 54 precedes 53. Two loads use up the default budget.
    EXPECT_THAT(std::exchange(loaded, {}), ElementsAre(52, 54));
    tasks.SetLoadingTimeThreshold(0);
    tasks.Update();
    // Even a budget of 0 loads one model per update, so the queue always advances.
    EXPECT_THAT(std::exchange(loaded, {}), ElementsAre(53));
    tasks.SetLoadingTimeThreshold(100);
    tasks.Update();
    // A priority that is not a number sorts last.
    EXPECT_THAT(loaded, ElementsAre(51, 57));
}

TEST_F(MapModelsTest, TheScaleFactorOfALayerChangesOnlyWithinTheBandAndWhenLeavingIt) {
    LoadWithoutLayers();
    const auto band = Asset::Create<KeepScaleConfig>();
    KeepScaleUpdater updater({nullptr, band});
    // Within the band from 15 to 18 the factor is height / 18, as in 16.2 / 18 = 0.9. The first
    // height outside the band gives the factor of the limit that was passed, even after a jump
    // from 30 to 9. Further heights outside give 0, which means no change, and new objects then
    // get 1.
    for (const auto& [height, factor] :
         std::vector<std::pair<float, float>>{{19, 0}, {16.2f, 0.9f}, {25, 1}, {30, 0}, {9, 15 / 18.0f}}) {
        MoveCamera(0, 0, height);
        EXPECT_NEAR(updater.UpdateObjectScaleAtHeight(), factor, 1e-5f) << height;
        EXPECT_NEAR(updater.FactorForNewObjects(), factor == 0 ? 1 : factor, 1e-5f) << height;
    }
    band->cameraFovWhenScaleIsOne = 20;
    // The value equals tan(20°) / tan(10°), the ratio for fields of view of 40 and 20 degrees.
    EXPECT_NEAR(updater.GetScaleAtHeight(1, 18), 2.064f, 0.001f)
        << "a smaller reference field of view gives a larger scale";
    band->cameraHeightWhenScaleIsBaseScale = 0;
    // A reference height of 0 cannot be divided by, so the base scale is returned.
    EXPECT_EQ(updater.GetScaleAtHeight(1, 18), 1);
}

TEST_F(MapModelsTest, ABuildingKeepsItsSizeAndReportsWhenTheCameraLeavesTheBand) {
    LoadWithoutLayers();
    MoveCamera(0, 0, 15);
    const Ref<SceneObject> building =
        Build(R"({"name": "Building", "scale": [2, 2, 2], "components": {"KeepScaleByUpdate": {}}})");
    const auto keeper = building->GetComponent<KeepScaleByUpdate>();
    keeper->config = keeper->GetScaleConfig();
    // This frame lets the component see the starting height before the listeners are added.
    RunFrame();
    std::string passed;
    keeper->AddPassLowerHeightLimitEvent([&](float, bool upward) { passed += upward ? "L" : "l"; });
    keeper->AddPassUpperHeightLimitEvent([&](float, bool upward) { passed += upward ? "U" : "u"; });

    const struct {
        float height;
        float scale;
        const char* events;
    } flight[] = {{18, 2.4f, "L"}, {40, 4, "U"}, {50, 4, ""}, {21, 2.8f, "u"}, {14, 2, "l"}, {13, 2, ""}};
    // The scale is 2 * height / 15 up to a height of 30, so 18 gives 2.4, and 40 and 50 both give
    // 4. An event comes only when a limit is crossed, and the start at exactly 15 does not yet
    // count as above the lower one.
    for (const auto& [height, scale, events] : flight) {
        MoveCamera(0, 0, height);
        RunFrame();
        EXPECT_NEAR(building->LocalScale().y, scale, 1e-4f) << height;
        EXPECT_EQ(std::exchange(passed, {}), events) << height;
    }
}

TEST_F(MapModelsTest, ABuildingOnTheGridGrowsLinearlyToItsMaximumSize) {
    LoadWithoutLayers();
    const Ref<SceneObject> building = Build(R"({"name": "Building", "components": {"KeepScaleByGrid":
        {"objectResourceRadius": 1, "objectGridCount": 4, "objectMaxSizeInGameRadius": 6}}})");
    const auto keeper = building->GetComponent<KeepScaleByGrid>();
    keeper->config = keeper->GetScaleConfig();
    MoveCamera(0, 0, 22.5f);
    // Called twice because the scale must be computed from the settings and not from the current
    // scale. The size grows from 2 to 6, and 22.5 is halfway from 15 to 30: 2 + 4 / 2 = 4.
    keeper->SetInitScale();
    keeper->SetInitScale();
    EXPECT_NEAR(building->LocalScale().x, 4, 1e-4f);

    keeper->config->maximumCameraHeight = keeper->config->minimumCameraHeight;
    keeper->SetScaleAtHeight(15);
    // Equal limits give the starting size instead of a division by 0.
    EXPECT_NEAR(building->LocalScale().x, 2, 1e-4f) << "the band is empty";

    // The starting size follows the current cell count, 2 for four cells and 1 for two, so nothing
    // may be kept from the earlier use.
    keeper->objectGridCount = 2;
    keeper->SetInitScale();
    EXPECT_NEAR(building->LocalScale().x, 1, 1e-4f) << "used again on fewer cells";
}

}  // namespace
}  // namespace Qelt::Map
