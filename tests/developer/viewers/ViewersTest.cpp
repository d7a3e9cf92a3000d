/*
 * Checks the map's debugging viewers by what they put into the scene. The grid, region and tile
 * tests create a viewer, look up its objects by name and compare positions, colours and texts. The
 * other tests read the strips of a moved rectangle and count the calls of a refresh event, once
 * while threads change its listeners. Region levels show only after `LoadWorld`.
 */
#include <atomic>
#include <thread>

#include "developer/gizmos/DrawRegion.h"
#include "developer/viewers/FrameActionDebugger.h"
#include "developer/viewers/GridViewer.h"
#include "developer/viewers/NPCRegionViewer.h"
#include "developer/viewers/RectangleMoveDebugger.h"
#include "developer/viewers/TileLayerDebugger.h"
#include "engine/object/Census.h"
#include "engine/scene/Scenes.h"
#include "engine/text/WorldText.h"
#include "map/layers/front/GridModelLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class ViewersTest : public MapTest {
protected:
    // An unknown root gives an empty list, so an empty result does not tell a missing object from
    // a childless one.
    static std::vector<std::string> NamesIn(const std::string& root) {
        std::vector<std::string> names;
        if (const Ref<SceneObject> found = Scenes::Find(root)) {
            for (const Ref<SceneObject> child : found->Children()) names.push_back(child->Name());
        }
        return names;
    }

    static Color ColorOf(const std::string& plane) {
        return Scenes::Find(plane)->GetComponent<Renderer>()->SharedMaterial()->GetColor();
    }

    /// The small world consists of 2 by 2 of these regions.
    static void ShowLevels(const std::vector<int>& levels, float regionSide = 250) {
        NPCRegionViewer::Create(levels, /*regionMaxLevel=*/4, regionSide, regionSide, Color::White(), Color::Blue(),
                                false);
    }

    // The layer has one row of four columns; the last one reaches from 90 to 120, past the layer's
    // width of 100.
    GridViewer::Setup grid{.name = "Grid",
                           .width = 10,
                           .height = 10,
                           .layerWidth = 100,
                           .layerHeight = 20,
                           .regionWidth = 30,
                           .regionHeight = 20,
                           .color0 = Color::Red(),
                           .color1 = Color::Blue()};
};

TEST_F(ViewersTest, AGridShowsTheRequestedColumnsThatExistInTheLayer) {
    constexpr int kHuge = std::numeric_limits<int>::max();
    // Each case holds the first column, the number of columns and the expected names. Columns -2
    // to 0 leave only column 0, so a negative start is not raised to 0 before counting. A start
    // beyond the layer falls back to the last column, and the sum of two huge values must not
    // overflow.
    const std::tuple<int, int, std::vector<std::string>> cases[] = {
        {0, 10, {"Region_0_0", "Region_1_0", "Region_2_0", "Region_3_0"}},
        {1, 2, {"Region_1_0", "Region_2_0"}},
        {-2, 3, {"Region_0_0"}},
        {kHuge, kHuge, {"Region_3_0"}},
        {0, 0, {}}};
    for (const auto& [minX, width, names] : cases) {
        grid.minX = minX;
        grid.width = width;
        const GridViewer viewer(grid);
        EXPECT_EQ(NamesIn("Grid"), names) << minX << " " << width;
    }
}

TEST_F(ViewersTest, AGridIsALabelledCheckerboardAndFreesAllItsObjects) {
    grid.showText = true;
    grid.planeHeight = 2;
    GridViewer viewer(grid);
    // Column 3 starts at 3 * 30 = 90, so its centre is 90 + 15 = 105. The plane keeps its full
    // width of 30 although the layer ends at 100.
    EXPECT_EQ(Scenes::Find("Region_3_0")->Position(), (Vector3{105, 2, 10}));
    EXPECT_EQ(Scenes::Find("Region_3_0")->LocalScale(), (Vector3{30, 1, 20}));
    EXPECT_EQ(ColorOf("Region_2_0"), Color::Red());
    EXPECT_EQ(ColorOf("Region_3_0"), Color::Blue());
    EXPECT_EQ(Scenes::Find("Grid/Text")->Position(), (Vector3{15, 20, 10}));
    EXPECT_EQ(Scenes::Find("Grid/Text")->GetComponent<WorldText>()->text, "0_0");
    viewer.SetVisible(false);
    EXPECT_FALSE(viewer.visible() || Scenes::Find("Grid"));

    // Counted while the grid is hidden: hiding must keep the mesh and materials alive, or the
    // difference below would be smaller than 3.
    const size_t assets = CountLivingAssets();
    viewer.OnDestroy();
    RunFrame();
    viewer.SetVisible(true);
    EXPECT_FALSE(viewer.visible());
    EXPECT_EQ(assets - CountLivingAssets(), 3u) << "the mesh and two materials";
}

TEST_F(ViewersTest, HigherLevelsAreDarkerAndANewViewerReplacesTheOldOne) {
    ShowLevels({0, 0, 0, 0});
    EXPECT_FALSE(NPCRegionViewer::visible()) << "there is no map";
    LoadWorld();
    ShowLevels({1, 1, 1, 1});
    // With a maximum of 4, level 0 stays white, level 2 is halfway to blue and level 6 counts as
    // 4. The list runs along x first, so its third entry belongs to Region_0_1.
    ShowLevels({0, 2, 6, 2});
    EXPECT_THAT(NamesIn("NPC region viewer"), ElementsAre("Region_0_0", "Region_1_0", "Region_0_1", "Region_1_1"));
    EXPECT_EQ(ColorOf("Region_0_0"), Color::White().WithAlpha(0.65f));
    EXPECT_EQ(ColorOf("Region_1_0"), (Color{0.5f, 0.5f, 1, 0.65f}));
    EXPECT_EQ(ColorOf("Region_0_1"), Color::Blue().WithAlpha(0.65f));
    EXPECT_EQ(Scenes::Find("Region_1_0")->Position(), (Vector3{375, 15, 110}));
    NPCRegionViewer::OnDestroy();
    EXPECT_FALSE(NPCRegionViewer::visible() || Scenes::Find("NPC region viewer"));
}

TEST_F(ViewersTest, InvalidRegionsAreLoggedOnceAndChangeNothing) {
    LoadWorld();
    ShowLevels({1, 2, 3, 4});
    // The last side is positive but still unusable: 100 / 1e-20 gives 1e22 columns, more than an
    // int can hold. Each side must log one error per viewer.
    for (const float side : {0.0f, -5.0f, std::numeric_limits<float>::quiet_NaN(), 1e-20f}) {
        log.Clear();
        ShowLevels({0, 0, 0, 0}, side);
        grid.regionWidth = side;
        grid.width = std::numeric_limits<int>::max();
        EXPECT_FALSE(GridViewer(grid).visible());
        EXPECT_THAT(log.Errors(), SizeIs(2)) << side;
    }
    log.Clear();
    ShowLevels({0, 0, 0});
    EXPECT_THAT(log.Errors(), ElementsAre("3 levels are too few for 2 by 2 regions"));
    // Level 4 from the first call is still shown, so no rejected call has replaced that viewer.
    EXPECT_EQ(ColorOf("Region_1_1"), Color::Blue().WithAlpha(0.65f));
    log.Clear();
}

TEST_F(ViewersTest, EachTileHasOneNumberedBoxUntilTheDebuggerIsDestroyed) {
    const auto& front = LoadOnly<GridModelLayer>(MapDef::MAP_LAYER_NODE_FRONT);
    const auto debugger = SceneObject::Create("Tiles")->AddComponent<TileLayerDebugger>();
    debugger->Create(front.layerData());
    debugger->Create(front.layerData());
    EXPECT_THAT(NamesIn("Tiles"), SizeIs(64));
    // Tiles are numbered row by row: with 8 tiles in a row, (2,1) is 1 * 8 + 2 = 10. Its centre is
    // at 2.5 * 60 = 150 and 1.5 * 60 = 90.
    const Ref<SceneObject> tile = Scenes::Find("Tiles/10, (2,1)");
    EXPECT_EQ(tile->Position(), (Vector3{150, 20, 90}));
    EXPECT_EQ(tile->GetComponent<WorldText>()->text, "10");
    EXPECT_TRUE(tile->GetComponent<DrawRegion>());
    // This destroys the component, not its object, so the debugger itself has to remove the boxes,
    // which are children of that object.
    Destroy(debugger);
    RunFrames(2);
    EXPECT_THAT(NamesIn("Tiles"), IsEmpty());
}

TEST_F(ViewersTest, AMovedRectangleReportsTheStripsThatItLeftAndCovered) {
    const auto& rectangle = RectangleMoveDebugger::CreateTestCase({});
    // Each move starts where the previous one ended. From (0, 0) to (3, -2) the 10 by 10 rectangle
    // leaves x 0 to 3 and z 8 to 10, and covers x 10 to 13 and z -2 to 0. The strips for x and z
    // overlap in the corners. The last move changes only y, so all strips are empty.
    const std::pair<Vector3, std::vector<Rect>> moves[] = {
        {{3, 0, -2}, {{0, 0, 3, 10}, {10, -2, 3, 10}, {0, 8, 10, 2}, {3, -2, 10, 2}}},
        {{2, 0, 2}, {{12, -2, 1, 10}, {2, 2, 1, 10}, {3, -2, 10, 4}, {2, 8, 10, 4}}},
        {{2, 5, 2}, {{}, {}, {}, {}}}};
    for (const auto& [anchor, expected] : moves) {
        RectangleMoveDebugger::CreateTestCase(anchor);
        const auto& strips = rectangle.strips();
        EXPECT_EQ((std::vector{strips.hideX, strips.showX, strips.hideZ, strips.showZ}), expected) << anchor.x;
    }
}

TEST_F(ViewersTest, ADebuggerIsNotifiedInEachFrameAndDestroyedWithTheMap) {
    LoadWorld();
    const Ref<SceneObject> object = SceneObject::Create("Debugger");
    int refreshes = 0;
    TheMap().frameActionManager().debugger = object->AddComponent<FrameActionDebugger>();
    object->GetComponent<FrameActionDebugger>()->RefreshEvent.Add([&] { ++refreshes; });
    RunMapFrames(3);
    EXPECT_GE(refreshes, 3);
    MapMgr::UnloadMap();
    RunFrame();
    EXPECT_FALSE(object);
}

TEST_F(ViewersTest, NoListenerIsLostWhileThreadsAddAndRemoveThemDuringRefreshes) {
    constexpr int kRounds = 2000;
    const auto debugger = SceneObject::Create("Debugger")->AddComponent<FrameActionDebugger>();
    // Plain ints suffice here, since the listeners run inside `Refresh`, which only the test's own
    // thread calls. `working` is changed by both threads and must be atomic.
    int stayersHeard = 0, leaversHeard = 0;
    std::atomic<int> working = 2;
    const auto joinAndLeave = [&, &event = debugger->RefreshEvent] {
        for (int round = 0; round < kRounds; ++round) {
            const Callback<> leaver = [&] { ++leaversHeard; };
            event.Add(leaver);
            event.Add([&] { ++stayersHeard; });
            event.Remove(leaver);
        }
        --working;
    };
    const std::jthread first(joinAndLeave), second(joinAndLeave);
    while (working > 0) debugger->Refresh();

    // Both threads have finished their changes by now, so the listeners are final. Counts from the
    // race depend on timing and are dropped; one more refresh must reach 2 * 2000 = 4000 stayers
    // and no leaver.
    stayersHeard = leaversHeard = 0;
    debugger->Refresh();
    EXPECT_EQ(stayersHeard, 2 * kRounds);
    EXPECT_EQ(leaversHeard, 0);
}

}  // namespace
}  // namespace Qelt::Map
