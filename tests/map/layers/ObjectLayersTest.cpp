/*
 * Checks the layers that show one model per map object, and above all what happens when code
 * outside a layer changes it in the middle of an operation. Records become visible through the
 * viewport, views create or load their models, and the map reports additions, LOD changes and
 * unloaded scene objects. Many tests hook into one of these moments and remove, hide, replace or
 * add objects there. Afterwards they compare the records, the views and the scene objects, which
 * must agree again. The last tests use layer data without a layer.
 */
#include "map/layers/LayerCreation.h"
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "map/layers/dynamic/DynamicObjectLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/objects/ModelView.h"
#include "map/layers/objects/QuadTreeObjectLayerData.h"
#include "map/layers/objects/SparseGridObjectLayerData.h"
#include "map/layers/railway/RailwayLayer.h"
#include "map/models/KeepScaleConfig.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class ObjectLayersTest : public MapTest {
protected:
    static constexpr char kHouses[] = "LayerDynamicObject";
    static constexpr int kHouseID = SmallWorld::kFirstObject;
    static constexpr Rect kAtHouse{50, 50, 100, 100};

    // Creates only the record; the caller has to add it to a layer or to layer data.
    static std::shared_ptr<ModelData> House(int id, float x, float z) {
        return BaseObject::Create<ModelData>(id, kNoObjectFlag, Placement{{x, 0, z}}, SmallWorld::kHouse);
    }
};

TEST_F(ObjectLayersTest, ModelsAreShownByTheViewportAndChangeWithTheZoom) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    // Views are created on demand, so there is none before the first viewport.
    EXPECT_EQ(layer.layerView().GetObjectView(kHouseID), nullptr);
    ShowView({115, 50, 100, 100});
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod0", 1}})) << "the house touches the rectangle around the viewport";
    EXPECT_EQ(layer.GetObjectGameObject(kHouseID)->Rotation(), Quaternion::Euler(0, 90, 0));
    // Moves the view by 9 from 115, which is not yet enough to update what is visible, but the LOD
    // changes all the same. The house has no model of its own for LOD 2 and uses its last one.
    ShowView({124, 50, 100, 100}, 2.5f);
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod1", 1}}))
        << "the move is too small to hide it, and this is its last LOD";
    // Now the view is 11 away from where it was last applied, and the house is hidden.
    ShowView({126, 50, 100, 100}, 2.5f);
    EXPECT_EQ(Shown(kHouses), Counts());
    EXPECT_EQ(layer.layerView().ShownCount(), 0);

    // With LODs switched off, the layer keeps LOD 2 although the zoom asks for the nearest one.
    TheMap().enableLOD = false;
    ShowView(kAtHouse, 0.5f);
    EXPECT_EQ(layer.GetCurrentLOD(), 2);
    // LOD 2 shows the model of LOD 1, so the replacement has to apply to the object at every LOD
    // and not just where the old template was used.
    MapMgr::ReplacePrefab(SmallWorld::PathOf("House_lod0"), SmallWorld::PathOf("Rock"));
    EXPECT_EQ(Shown(kHouses), (Counts{{"Rock", 1}}));
}

TEST_F(ObjectLayersTest, AListenerMayRemoveOrHideTheNewObject) {
    // Forwards the events to functions that a test can exchange while the map is running. They
    // start as functions that do nothing, so loading can report objects before a test sets its
    // own.
    struct Listener : MapEventListener {
        void OnAddMapObject(MapObjectData& record) override { added(record.id()); }
        void OnAddMapLayer(MapLayerBase&) override {}
        void OnMapObjectLODChange(MapObjectView& view) override { changed(view.objectDataID()); }

        std::function<void(int)> added = [](int) {};
        std::function<void(int)> changed = [](int) {};
    } listener;
    ShipAssets();
    // The listener is passed to the constructor, so this test needs a map of its own. `listener`
    // is declared first and therefore outlives the map.
    Map map(/*isEditorMap=*/true, &listener);
    map.Load(model, {}, {});
    const auto layer = CreateModelLayer({"Houses", {480, 480}});
    // Adds three neighbouring houses at x = 400, 405 and 410 with consecutive ids.
    const auto build = [&](int first) {
        for (int id = first; id < first + 3; ++id)
            layer->AddObject(SmallWorld::PathOf("House_lod0"), {{400.f + 5 * (id - first), 0, 400}}, id);
    };
    const auto lookAt = [&](float place) { map.SetEditorLookAtPosition({place, 0, place}, {20, 20}); };

    // The same ids and places as `build` would give, 901 to 903, but added as records, so that all
    // three appear together when the camera looks at them.
    for (const float x : {400, 405, 410}) layer->layerData().AddOrDiscard(House(901 + int(x - 400) / 5, x, 400));
    int met = 0;
    // The first house to be reported removes the two others and hides itself. The layer is still
    // busy showing all three and must not go on to the removed ones, so only one report is
    // expected.
    listener.added = [&](int id) {
        if (met++ > 0) return;
        for (int other = 901; other <= 903; ++other) {
            if (other != id) layer->RemoveObject(other);
        }
        layer->HideObject(id);
    };
    lookAt(400);
    EXPECT_EQ(met, 1);
    EXPECT_EQ(layer->layerView().ShownCount(), 0);

    // Each house is removed during its own `AddObject`, before that call has returned.
    listener.added = [&](int id) { layer->RemoveObject(id); };
    build(911);
    EXPECT_EQ(layer->layerView().allViews().size(), 1u) << "only the hidden object";

    listener.added = [](int) {};
    build(921);
    // The LOD change goes through the views while this function hides one of them and removes the
    // others.
    listener.changed = [&](int id) {
        if (id == 922)
            layer->HideObject(id);
        else
            layer->RemoveObject(id);
    };
    layer->layerView().SetZoom(1, /*lodChanged=*/true);
    EXPECT_EQ(layer->layerView().ShownCount(), 0);
}

// Templates are text and cannot hold a function, so the component calls this global one. Each test
// must reset it at its end, because it refers to locals of the test and would otherwise be called
// when later scene objects are switched.
std::function<void()> gWhenSwitched = [] {};

/// Calls `gWhenSwitched` when its object is enabled or disabled.
struct SwitchListener final : Component {
    void WhenEnabled() override { gWhenSwitched(); }
    void WhenDisabled() override { gWhenSwitched(); }
};
// Makes the component available to templates under its name.
REGISTER_TYPE(SwitchListener);

TEST_F(ObjectLayersTest, AModelMayRemoveItsOwnObjectWhileItIsReplacedOrCreated) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    // The new LOD disables the old model, so the object is removed halfway through the exchange of
    // its models.
    gWhenSwitched = [&] { layer.RemoveAllObjects(); };
    ShowView(kAtHouse, 2.5f);
    EXPECT_THAT(layer.layerView().allViews(), testing::IsEmpty());
    ShowView(kAtHouse);
    // Here the function runs when the new model is enabled, and the object is gone before its
    // creation is complete.
    layer.AddObject(SmallWorld::PathOf("House_lod0"), {{100, 0, 100}});
    EXPECT_THAT(layer.layerView().allViews(), testing::IsEmpty());
    EXPECT_EQ(Shown(kHouses), Counts());
    gWhenSwitched = [] {};
}

TEST_F(ObjectLayersTest, AModelMayRemoveItsOwnRailWhileItIsLoaded) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    RailwayLayer& layer = LoadOnly<RailwayLayer>("LayerRailway");
    gWhenSwitched = [&] { layer.RemoveAllObjects(); };
    ShowView({0, 0, 480, 480});
    // A rail has a view at once, but its model arrives only when the loading tasks are updated.
    // The function therefore runs within `Update`, and the task has to cope with the loss of its
    // view.
    ASSERT_EQ(layer.layerView().allViews().size(), 1u);
    TheMap().loadingTaskManager().Update();
    EXPECT_THAT(layer.layerView().allViews(), testing::IsEmpty());
    EXPECT_EQ(Shown("LayerRailway"), Counts());
    gWhenSwitched = [] {};
}

TEST_F(ObjectLayersTest, AModelMayHideOrReplaceItsObjectWhenItAppears) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    // This also runs when the house is disabled, so hiding an object that is already being hidden
    // must do no harm.
    gWhenSwitched = [&] { layer.HideObject(kHouseID); };
    ShowView(kAtHouse);
    EXPECT_EQ(Shown(kHouses), Counts());

    bool isReplaced = false;
    gWhenSwitched = [&] {
        // Removing the house may disable it and call this function again; the flag stops the
        // second call from replacing the object twice.
        if (std::exchange(isReplaced, true)) return;
        layer.RemoveObject(kHouseID);
        layer.AddObject(SmallWorld::PathOf("Rock"), {{100, 0, 100}}, kHouseID);
    };
    layer.ShowObject(kHouseID);
    EXPECT_EQ(Shown(kHouses), (Counts{{"Rock", 1}}));
    // The old and the new object share an id. Whatever the update still does for the old one must
    // not take the new record or view with it.
    TheMap().Update();
    EXPECT_TRUE(TheMap().FindObject(kHouseID));
    EXPECT_TRUE(TheMap().GetMapObjectView(kHouseID));
    gWhenSwitched = [] {};
}

TEST_F(ObjectLayersTest, AnEntityMayRemoveItselfWhenItAppears) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    DynamicObjectLayer& layer = LoadOnly<DynamicObjectLayer>(kHouses);
    ShowView(kAtHouse);
    auto bonus = std::make_shared<DynamicEntity>(60, kNoObjectFlag, Placement{{100, 0, 100}}, SmallWorld::kHouse);
    // The removal takes the entity out of the layer and the reset drops the test's pointer, so
    // `AddObject` must not rely on either of them to keep the entity alive.
    gWhenSwitched = [&] {
        layer.RemoveObject(60);
        bonus.reset();
    };
    layer.AddObject(bonus);
    EXPECT_FALSE(layer.Contains(60));
    EXPECT_EQ(Shown(kHouses), Counts());
    gWhenSwitched = [] {};
}

TEST_F(ObjectLayersTest, ADecorationMayAddAndRemoveOthersWhenItAppears) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    ComplexGridModelLayer& layer = LoadOnly<ComplexGridModelLayer>("LayerDecoration");
    layer.RemoveAllObjects();
    // All four stand in the same place, so they appear in one update of the viewport.
    for (int id = 60; id < 64; ++id) layer.AddObject(0, SmallWorld::PathOf("House_lod0"), {{100, 0, 100}}, 1, id);
    // Changes the layer's objects while it goes through them. It also runs when houses are hidden,
    // and the limit of 20 objects keeps the additions from going on without end.
    gWhenSwitched = [&] {
        layer.RemoveObject(61);
        // This decoration covers several cells.
        if (layer.objectCount() < 20)
            layer.AddObject(0, SmallWorld::PathOf("Flower"), {{100, 0, 100}, {}, Vector3::One() * 40}, 1);
    };
    ShowView(kAtHouse);
    // Of the four houses, 61 is removed. All flowers added on the way must be visible too, so the
    // number shown equals the number of records.
    EXPECT_EQ(Shown("LayerDecoration")["House_lod0"], 3);
    EXPECT_EQ(ShownObjects("LayerDecoration").size(), layer.objectCount());
    ShowView({300, 300, 100, 100});
    EXPECT_EQ(Shown("LayerDecoration"), Counts());
    gWhenSwitched = [] {};
}

TEST_F(ObjectLayersTest, AModelMayAddLayersWhileItsPrefabIsReplaced) {
    assets[SmallWorld::PathOf("House_lod0")] = R"({"name": "House_lod0", "components": {"SwitchListener": {}}})";
    LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    // Adds a layer to the map while `ReplacePrefab` is still at work. The old house is disabled
    // once, which gives one layer more and a count of 2.
    gWhenSwitched = [&] { CreateModelLayer({"Another", {100, 100}}); };
    MapMgr::ReplacePrefab(SmallWorld::PathOf("House_lod0"), SmallWorld::PathOf("Rock"));
    EXPECT_EQ(Shown(kHouses), (Counts{{"Rock", 1}}));
    EXPECT_EQ(TheMap().GetMapLayerCount(), 2);
    gWhenSwitched = [] {};
}

struct FaultyHouse final : ModelData {
    using ModelData::ModelData;
    // Fails after the record has been accepted, at the time its scene object is ready.
    void OnInit(Ref<SceneObject>) override { throw std::runtime_error("broken house"); }
};

TEST_F(ObjectLayersTest, AFaultyRecordDoesNotHideOthers) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    for (int id = 60; id < 63; ++id)
        layer.layerData().AddObjectData(
            BaseObject::Create<FaultyHouse>(id, kNoObjectFlag, Placement{{100, 0, 100}}, SmallWorld::kHouse));
    ShowView(kAtHouse);
    // The three faulty houses and the one from the model are all shown; each failure is logged and
    // does not end the update.
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod0", 4}}));
    EXPECT_EQ(log.Count("broken house"), 3);
}

TEST_F(ObjectLayersTest, TheMapReportsEachUnloadedSceneObject) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    std::vector<std::string> gone;
    TheMap().MapObjectUnloadEvent.Add([&](MapLayerData& data, int id, Ref<SceneObject> object) {
        EXPECT_EQ(data.name() + std::to_string(id), kHouses + std::to_string(kHouseID));
        // The name is stored before the removal, because the removal unloads another scene object
        // and calls this function again from within.
        gone.push_back(object->Name());
        layer.RemoveObject(id);
    });
    ShowView(kAtHouse);
    EXPECT_THAT(gone, testing::IsEmpty());
    ShowView(kAtHouse, 2.5f);
    EXPECT_THAT(gone, testing::SizeIs(2)) << "the old model of the changed object, and the removed object";
    EXPECT_EQ(Shown(kHouses), Counts());
}

TEST_F(ObjectLayersTest, AListenerMayAddAndRemoveObjectsWhileTheLayerIsUnloaded) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    int added = 0;
    TheMap().MapObjectUnloadEvent.Add([&](MapLayerData&, int id, Ref<SceneObject>) {
        // Removes the object that is being unloaded and puts a new one in its place while the
        // layer is closing. The new object gets an id, but must not keep a view or a scene object.
        layer.RemoveObject(id);
        added = layer.AddObject(SmallWorld::PathOf("House_lod0"), {{100, 0, 100}});
    });
    layer.Unload();
    EXPECT_NE(added, 0);
    EXPECT_EQ(TheMap().GetMapObjectView(added), nullptr);
    EXPECT_EQ(Shown(kHouses), Counts());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(ObjectLayersTest, AnObjectThatAListenerRemovesDuringAMoveIsNotFoundAgain) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    const Vector3 place = layer.layerData().GetObjectData(kHouseID)->GetPosition();
    // The house is now just outside the viewport but close enough to remain shown. Setting its
    // position again makes the layer hide it, which triggers the event below.
    ShowView({place.x + 6, 50, 100, 100});
    ASSERT_EQ(layer.layerView().ShownCount(), 1) << "near the viewport";
    TheMap().MapObjectUnloadEvent.Add([&](MapLayerData&, int id, Ref<SceneObject>) { layer.RemoveObject(id); });
    // The listener removes the record during this call, and the move must not put it back among
    // the objects that can be found.
    layer.layerData().SetObjectPosition(kHouseID, place);
    EXPECT_EQ(layer.FindObjectAtPosition(place), nullptr);
}

TEST_F(ObjectLayersTest, ModelsCanBeAddedMovedFoundAndRemoved) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    const int added = layer.AddObject(SmallWorld::PathOf("House_lod0"), {{60, 0, 60}});
    // Ids that the layer assigns itself are negative, and 0 means that nothing was added.
    EXPECT_LT(added, 0);
    EXPECT_EQ(layer.AddObject(SmallWorld::PathOf("Missing"), {}), 0);
    // The record is already in the layer and is refused the second time.
    EXPECT_FALSE(layer.AddObject(Share(*layer.layerData().GetObjectData(added))));
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod0", 2}}));

    layer.layerData().SetObjectPosition(added, {400, 0, 400});
    EXPECT_EQ(layer.GetObjectGameObject(added)->Position(), (Vector3{400, 0, 400}));
    // The exact search allows for a tiny difference; a strict comparison of 400.00005 with 400
    // would fail.
    EXPECT_EQ(layer.FindObjectAtExactSamePosition({400.00005f, 0, 400})->id(), added);
    EXPECT_EQ(layer.FindObjectAtPosition({62, 0, 62})->id(), added) << "the bounds do not move";
    EXPECT_EQ(layer.FindObjectAtPosition({400, 0, 400}), nullptr);

    layer.HideObject(kHouseID);
    EXPECT_EQ(layer.layerView().ShownCount(), 1);
    layer.RemoveAllObjects();
    EXPECT_EQ(Shown(kHouses), Counts());
    EXPECT_EQ(TheMap().FindObject(added), nullptr);
    EXPECT_EQ(TheMap().GetMapObjectView(added), nullptr);
}

TEST_F(ObjectLayersTest, ALoadedModelReplacesThePresentOneUnlessTheViewIsDestroyed) {
    ModelLayer& layer = LoadOnly<ModelLayer>(kHouses);
    ShowView(kAtHouse);
    std::vector<std::string> gone;
    TheMap().MapObjectUnloadEvent.Add(
        [&](MapLayerData&, int, Ref<SceneObject> object) { gone.push_back(object->Name()); });
    // The cast to a reference throws if the view is of another type, so the test cannot go on with
    // a wrong one.
    auto& view = dynamic_cast<ModelView&>(*TheMap().GetMapObjectView(kHouseID));
    TheMap().loadingTaskManager().AddTask(view.CreateLoadingTask(1));
    TheMap().loadingTaskManager().Update();
    EXPECT_EQ(Shown(kHouses), (Counts{{"House_lod1", 1}}));
    EXPECT_THAT(gone, testing::ElementsAre(testing::StartsWith("House_lod0")));

    // The view is hidden while its model is waiting to be loaded. The finished task must not bring
    // the house back.
    TheMap().loadingTaskManager().AddTask(view.CreateLoadingTask(0));
    layer.HideObject(kHouseID);
    TheMap().loadingTaskManager().Update();
    EXPECT_EQ(Shown(kHouses), Counts());
    layer.ShowObject(kHouseID);

    // The task is still pending when the layer is unloaded. It has to be removed as well, or the
    // map would not be idle and would load a model for a view that is gone.
    TheMap().loadingTaskManager().AddTask(view.CreateLoadingTask(0));
    layer.Unload();
    EXPECT_TRUE(TheMap().IsIdle());
    EXPECT_EQ(Shown(kHouses), Counts());
}

TEST_F(ObjectLayersTest, ActiveRecordsAreScaledByAKeepScaleConfig) {
    LoadWithoutLayers();
    MoveCamera(0, 0, 16.2f);
    // The data has no layer around it, so the test itself has to update the viewport and the
    // scale.
    const auto data = BaseObject::Create<QuadTreeObjectLayerData>(
        LayerSetup::Of(*model.GetMapLayerData(kHouses)), ModelLODGroupManager(), Asset::Create<KeepScaleConfig>());
    const auto house = House(60, 100, 100);
    data->AddObjectData(house);
    data->UpdateViewport(kAtHouse, 0);
    EXPECT_EQ(house->GetScale(), (Vector3{1, 1, 0.9f}));
    MoveCamera(0, 0, 30);
    data->UpdateScale();
    EXPECT_EQ(house->GetScale(), Vector3::One());

    // The range covers x from 90 to 100 and the house stands at 100, on its right edge. The left
    // condition therefore leaves it active, and the right one switches it off.
    data->SetObjectsActiveStateInRange({90, 0, 10, 200}, {&QuadTreeIntersectionTest::LeftCondition}, false);
    EXPECT_TRUE(house->IsObjActive());
    data->SetObjectsActiveStateInRange({90, 0, 10, 200}, {&QuadTreeIntersectionTest::RightCondition}, false);
    EXPECT_FALSE(house->IsObjActive());
}

// Sets the flag that postpones changes of visibility to the map's next `LateUpdate`, so a test can
// act between the request and its effect.
struct DeferringSparseGrid : SparseGridObjectLayerData {
    explicit DeferringSparseGrid(LayerSetup setup) : SparseGridObjectLayerData(std::move(setup)) {
        useFrameAction_ = true;
    }
};

TEST_F(ObjectLayersTest, ASparseGridHasOneObjectPerCellAndKeepsItsCentreWhenResized) {
    LoadWithoutLayers();
    const auto grid = BaseObject::Create<DeferringSparseGrid>(LayerSetup{{50, "Sparse", {3, 3, 10, 10}}});
    // In a grid of 3 by 3 cells of size 10, these are the cells (0, 0), (2, 2) and (2, 1).
    const auto corner = House(60, 5, 5), far = House(61, 25, 25), gone = House(62, 25, 15);
    // Looks away from the grid, so that all houses start out inactive.
    TheMap().SetViewport({-50, -50, 10, 10});
    for (const auto& house : {corner, far, gone}) EXPECT_TRUE(grid->AddObjectData(house));
    // (6, 6) falls into cell (0, 0), which is taken, and x = 31 would be column 3, outside the
    // grid.
    EXPECT_FALSE(grid->AddObjectData(House(63, 6, 6)));
    EXPECT_FALSE(grid->AddObjectData(House(64, 31, 6)));

    grid->UpdateViewport({12, 12, 100, 100}, 0);
    EXPECT_FALSE(far->IsObjActive());
    // Removed after its appearance was requested but before it is carried out; the waiting action
    // must skip it.
    grid->RemoveObjectData(gone->id());
    TheMap().LateUpdate();
    EXPECT_THAT(grid->visibleObjects(), testing::ElementsAre(testing::Key(far->id())));

    grid->Resize(6);
    // Growing by 3 cells cannot be split evenly, and the old cells move by two: (0, 0) becomes (2,
    // 2).
    EXPECT_EQ(grid->GetObjectData(2, 2), corner.get());
    // 6 cells of 10 around 240 begin at 240 - 30 = 210. The corner house is therefore in the cell
    // from 230 to 240, which the view below touches.
    EXPECT_EQ(grid->layerOffset(), (Vector3{210, 0, 210}));
    EXPECT_FALSE(grid->IsEmpty(3, 2, 1, 1));
    EXPECT_TRUE(grid->IsEmpty(0, 0, 2, 6));
    grid->UpdateViewport({231, 231, 2, 2}, 0);
    TheMap().LateUpdate();
    EXPECT_THAT(grid->visibleObjects(), testing::ElementsAre(testing::Key(corner->id())));
    grid->Resize(3);
    // Shrinking by 3 moves the cells back by one only, so the house ends in (1, 1) and not in its
    // first cell (0, 0).
    EXPECT_EQ(grid->GetObjectData(1, 1), corner.get());
}

}  // namespace
}  // namespace Qelt::Map
