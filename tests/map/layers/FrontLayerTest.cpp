/*
 * Checks the layer whose tiles have child objects, with four children per tile from near and two
 * from afar. A view request puts work into frame action queues, and `LateUpdate` carries it out
 * within a time budget. Some tests look only at the final state; others set the budget to 0 and
 * examine the states in between. Units, the camera's height and unloading are then checked against
 * the same tile.
 */
#include "map/layers/front/GridModelLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

class FrontLayerTest : public MapTest {
protected:
    static constexpr char kFront[] = "LayerFront";
    /// The second tile of the second row without its edges.
    static constexpr Rect kOneTile{61, 61, 58, 58};
    static constexpr Vector3 kItsTree{70, 0, 70};

    // The queue is dereferenced without a check, so the name must belong to a queue that exists.
    static size_t QueueLength(std::string_view name) {
        return TheMap().frameActionManager().FindActionQueue(name)->frameActions().size();
    }
    static size_t Sweeps() { return QueueLength(MapDef::MAP_UPDATE_TILE_OBJECT_QUEUE); }
    // With no time to spend, each `LateUpdate` does as little as it can, which makes intermediate
    // states visible.
    static void RunOneStepAFrame() { TheMap().frameActionManager().maxExecuteTimePerFrame = 0; }

    const Counts near{{"Tree", 1}, {"Bush", 1}, {"Rock", 1}, {"Hill", 1}};
    const Counts far{{"Grove", 1}, {"Knoll", 1}};
    // The layer is loaded with the fixture, so each test starts with a fresh map before its first
    // line runs.
    GridModelLayer& layer = LoadOnly<GridModelLayer>(kFront);
};

TEST_F(FrontLayerTest, CreatesTheChildrenOfTilesInTheViewportAndShowsThoseInsideIt) {
    ShowView(kOneTile);
    EXPECT_EQ(Shown(kFront), near);
    // Tile 9 is 1 * 8 + 1, the second tile of the second row, which is the one in `kOneTile`.
    const Ref<SceneObject> tree = layer.layerView().GetGameObject(layer.layerData().GetObjectID({9, 0, 0}));
    EXPECT_EQ(tree->Position(), kItsTree);
    EXPECT_EQ(tree->Rotation(), Quaternion::Euler(45, 0, 0));
    EXPECT_EQ(tree->LocalScale(), Vector3::One() * 2);

    // The view begins at x = 72, just beyond the tree at 70.
    ShowView({72, 61, 47, 40});
    EXPECT_EQ(Shown(kFront), (Counts{{"Bush", 1}, {"Rock", 1}})) << "touching the viewport is not enough";
    ShowView({-1e9f, -1e9f, 2e9f, 2e9f});
    EXPECT_EQ(layer.layerView().ShownCount(), 4 * 64);
    ShowView(kOneTile, 1.5f);
    EXPECT_EQ(Shown(kFront), far);
    ShowView(kOneTile, 2.5f);
    EXPECT_EQ(Shown(kFront), Counts());
    EXPECT_EQ(Sweeps(), 0u);

    // Rounding is towards zero: -59 / 60 is still column 0, while -61 / 60 is column -1 and has no
    // tile.
    EXPECT_EQ(layer.GetModelTemplateID(-59, 5), SmallWorld::kTile);
    EXPECT_EQ(layer.GetModelTemplateID(-61, 5), 0);
}

TEST_F(FrontLayerTest, OnlyMarkedChildrenChangeInTheSameFrameAsTheLOD) {
    ShowView(kOneTile);
    RunOneStepAFrame();
    RequestView(kOneTile, 1.5f);
    TheMap().LateUpdate();
    // After one step the hill has become a knoll, while the other three wait for later frames.
    EXPECT_EQ(Shown(kFront), (Counts{{"Tree", 1}, {"Bush", 1}, {"Rock", 1}, {"Knoll", 1}}));
    while (!TheMap().IsIdle()) TheMap().LateUpdate();
    EXPECT_EQ(Shown(kFront), far);
}

TEST_F(FrontLayerTest, WithoutFlickerAllChildrenChangeTogetherAndATileHasOneUpdateAction) {
    ShowView(kOneTile);
    RunOneStepAFrame();
    layer.SetDisableLODFlicker(true);
    for (const float zoom : {1.5f, 0.5f, 1.5f}) {
        RequestView(kOneTile, zoom);
        TheMap().LateUpdate();
        EXPECT_EQ(Shown(kFront), zoom > 1 ? far : near);
        while (!TheMap().IsIdle()) TheMap().LateUpdate();
        EXPECT_EQ(Shown(kFront), zoom > 1 ? far : near);
        // One action stays in the queue even when the map is idle, and further LOD changes must
        // not add another.
        EXPECT_EQ(Sweeps(), 1u);
    }
}

TEST_F(FrontLayerTest, ManyMovesQueueOnlyOneActionEvenAfterMinutesOfPanning) {
    // Repeating the same view this often must leave no backlog for the frames that follow.
    for (int request = 0; request < 10010; ++request) RequestView(kOneTile);
    RunOneStepAFrame();
    TheMap().LateUpdate();
    for (const float x : {121, 181, 241}) RequestView({x, 61, 58, 58});
    EXPECT_EQ(QueueLength(MapDef::MAP_FRONT_TILE_QUEUE), 2u);

    while (QueueLength(MapDef::MAP_FRONT_TILE_QUEUE) == 2) TheMap().LateUpdate();
    RequestView(kOneTile);
    EXPECT_EQ(QueueLength(MapDef::MAP_FRONT_TILE_QUEUE), 0u) << "the viewport is the same as before";
}

TEST_F(FrontLayerTest, DecorationsAreHiddenUntilTheLastUnitHasLeft) {
    ShowView(kOneTile);
    layer.OnShowNPC(1, kItsTree, 1);
    layer.OnShowNPC(2, {90, 0, 90}, 30);
    ShowView(kOneTile);
    const Counts unmoved{{"Rock", 1}, {"Hill", 1}};
    EXPECT_EQ(Shown(kFront), unmoved);
    ShowView(kOneTile, 1.5f);
    EXPECT_EQ(Shown(kFront), (Counts{{"Knoll", 1}}));

    // The second call concerns a unit that has already left and must change nothing. Unit 1 still
    // hides the tree, while the bush returns.
    layer.OnHideNPC(2);
    layer.OnHideNPC(2);
    ShowView(kOneTile, 0.5f);
    EXPECT_EQ(Shown(kFront), (Counts{{"Bush", 1}, {"Rock", 1}, {"Hill", 1}}));

    // Unit 1 is reported again at another place without having been hidden first, so one
    // `OnHideNPC` must clear both places.
    layer.OnShowNPC(1, {90, 0, 90}, 1);
    layer.OnHideNPC(1);
    ShowView(kOneTile, 0.5f);
    EXPECT_EQ(Shown(kFront), near) << "the unit's check must be removed with the unit";
}

TEST_F(FrontLayerTest, ANewDecorationHasTheScaleOfThePresentHeight) {
    // Looks the bush up each time, because its scene object may be another one after it has left
    // the view.
    const auto bushScale = [&] {
        return layer.layerView().GetGameObject(layer.layerData().GetObjectID({9, 0, 1}))->LocalScale().x;
    };
    const auto climbTo = [&](float height) {
        MoveCamera(0, 0, height);
        layer.UpdateObjectScale();
    };
    climbTo(30);
    ShowView(kOneTile);
    EXPECT_NEAR(bushScale(), 3, 1e-4f);
    climbTo(40);
    EXPECT_NEAR(bushScale(), 4, 1e-4f);
    // The bush is out of view during the climb to 55, so it misses that update and must get the
    // right scale when it is created. The scale is 3 at 30 and 4 at 40, but 5 and not 5.5 at 55.
    ShowView({61, 61, 15, 15});
    climbTo(55);
    ShowView(kOneTile);
    EXPECT_NEAR(bushScale(), 5, 1e-4f);
}

TEST_F(FrontLayerTest, CrossingTheMapFreesAllObjects) {
    ShowView(kOneTile);
    const size_t mapObjects = TheMap().ObjectCount();
    const int sceneObjects = layer.gameObject()->ChildCount();
    const int treeID = layer.layerData().GetObjectID({9, 0, 0});
    // Visits all 64 tiles one at a time: a view from 1 to 59 within a tile of 60 touches no
    // neighbour.
    for (int cell = 0; cell < 64; ++cell) ShowView({cell % 8 * 60 + 1.0f, cell / 8 * 60 + 1.0f, 58, 58});
    EXPECT_EQ(TheMap().GetEntityModelTemplate(treeID), nullptr);
    ShowView(kOneTile);
    EXPECT_TRUE(layer.layerData().HasTileObject(treeID));
    EXPECT_EQ(TheMap().ObjectCount(), mapObjects);
    EXPECT_EQ(layer.gameObject()->ChildCount(), sceneObjects);
}

TEST_F(FrontLayerTest, ItsQueuedActionsAreRemovedWithTheLayer) {
    ShowView(kOneTile);
    RunOneStepAFrame();
    // With one step a frame, most of this view is still queued when the layer is unloaded.
    ShowView({0, 0, 480, 480});
    layer.OnShowNPC(1, kItsTree, 5);
    layer.Unload();
    EXPECT_TRUE(TheMap().IsIdle());
    EXPECT_EQ(Sweeps(), 0u);
    RunMapFrames(2);
    EXPECT_EQ(MapMgr::MapRoot()->Find("MapLayer/LayerFront")->ChildCount(), 0);
}

TEST_F(FrontLayerTest, CanBeShownWithOneViewForEachRecord) {
    // `view` is a local that is destroyed before the fixture's layer, so it has to be closed with
    // `OnDestroy` at the end of the test.
    TileObjectModelLayerView view(layer.layerData(), /*loadsLater=*/false);
    layer.layerData().ReportTo(view);
    ShowView(kOneTile);
    EXPECT_EQ(Shown(kFront), near);
    // The tile's own record has a view, but no scene object; only its children have one.
    EXPECT_FALSE(view.GetObjectView(layer.GetObjectData(1, 1)->id())->transform());
    ShowView({121, 61, 58, 58}, 1.5f);
    EXPECT_EQ(Shown(kFront), far);
    view.OnDestroy();
}

}  // namespace
}  // namespace Qelt::Map
