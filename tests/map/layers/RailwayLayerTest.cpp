/*
 * Tests how a railway layer picks, loads and scales the segments of its rails. The fixture fills
 * the small world's record before a map is loaded from it, so a test that needs other data edits
 * the record first and loads afterwards. Tests then move a viewport or the camera and read back
 * either the layer's slots, which tell which segments are active, or the counts of shown prefabs,
 * which tell what is drawn. The last tests cover outlines, angles and the splitting of big meshes.
 */
#include "map/kernel/CameraRig.h"
#include "map/layers/LayerCreation.h"
#include "map/layers/railway/RailwayLayer.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

/// Four rails of ten segments from (240, 240). The first rail points towards -x and the second towards +z. The small
/// world's tunnel is also there. At LOD 1, the first segment of each rail shows the whole rail.
class RailwayLayerTest : public MapTest {
protected:
    static constexpr char kName[] = "LayerRailway";
    static constexpr Rect kOffTheRails{20, 20, 10, 10};

    RailwayLayerTest() {
        record.count = 4;
        record.lodGroupManager->groups.at(0).lod = 1;
        for (int rail = 0; rail < 4; ++rail) {
            for (int segment = 0; segment < 10; ++segment) AddSegment(rail, segment);
        }
    }

    // Ids stay unique even for the invalid indices used below: rail -1 with segment 1 gives 4901,
    // and rail 0 with segment 10 gives 5010.
    static int IdOf(int rail, int segment) { return 5000 + 100 * rail + segment; }

    // Puts the segment at 20 times its index along the rail's own x axis, so segment 8 of rail 1
    // is at z = 240 + 160 = 400. Segment 0 leads the rail in its LOD group.
    config::RailObjectData& AddSegment(int rail, int segment) {
        const Quaternion rotation = Quaternion::Euler(0, 90 * rail + 180, 0);
        auto& added =
            SmallWorld::AddObject<config::RailObjectData>(record.objects, IdOf(rail, segment), SmallWorld::kHouse,
                                                          record.center + rotation * Vector3{20.0f * segment, 0, 0});
        added.rotation = rotation;
        added.railIndex = rail;
        added.segmentIndex = segment;
        added.groupID = record.lodGroupManager->groups.at(0).id;
        added.isGroupLeader = segment == 0;
        return added;
    }

    static std::vector<int> ActiveSegments(const RailwayLayer& layer, int rail) {
        std::vector<int> active;
        // A slot is null once its segment is removed.
        for (const RailObjectData* segment : layer.GetRailObjects(rail)) {
            if (segment && segment->IsObjActive()) active.push_back(segment->segmentIndex());
        }
        return active;
    }

    static void ShowAndLoad(const Rect& viewport, float zoom = 0) {
        ShowView(viewport, zoom);
        TheMap().loadingTaskManager().Update();
    }

    config::RailwayLayerData& record = SmallWorld::LayerIn<config::RailwayLayerData>(model);
};

TEST_F(RailwayLayerTest, SegmentsInTheViewportFirstSegmentsAndTunnelsAreVisible) {
    const RailwayLayer& layer = LoadOnly<RailwayLayer>(kName);
    ShowAndLoad({225, 330, 30, 40});
    // Segments 4 to 7 are at z 320 to 380 and the viewport spans 330 to 370, so segments just past
    // its edges count as visible too. Segment 0, at z 240, is active wherever the viewport is.
    EXPECT_THAT(ActiveSegments(layer, 1), testing::ElementsAre(0, 4, 5, 6, 7));
    EXPECT_THAT(ActiveSegments(layer, 3), testing::ElementsAre(0));
    ShowAndLoad({25, 220, 30, 40});
    EXPECT_THAT(ActiveSegments(layer, 0), testing::ElementsAre(0, 8, 9));
    EXPECT_THAT(ActiveSegments(layer, 1), testing::ElementsAre(0));
    ShowAndLoad(kOffTheRails);
    // The first segments of the four rails and the tunnel.
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod0", 5}}));
    ShowAndLoad({0, 0, 480, 480}, 1.5f);
    EXPECT_EQ(ActiveSegments(layer, 2).size(), 10);
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod1", 5}})) << "the first segments show the whole rails";
}

TEST_F(RailwayLayerTest, ASegmentThatAListenerRemovesDuringTheUpdateIsNotShown) {
    RailwayLayer& layer = LoadOnly<RailwayLayer>(kName);
    ShowAndLoad({225, 330, 30, 40});
    // Leaving rail 1 unloads its segments, which calls this listener in the middle of the update
    // that is about to show segments 8 and 9 of rail 0. It runs once per unloaded object, so the
    // same id is removed repeatedly.
    TheMap().MapObjectUnloadEvent.Add([&](MapLayerData&, int, Ref<SceneObject>) { layer.RemoveObject(IdOf(0, 9)); });
    ShowAndLoad({25, 220, 30, 40});
    EXPECT_THAT(ActiveSegments(layer, 0), testing::ElementsAre(0, 8));
    EXPECT_FALSE(layer.layerView().GetObjectView(IdOf(0, 9)));
}

TEST_F(RailwayLayerTest, InvalidIndicesHaveNoSlotAndAMissingIndexIsComputed) {
    AddSegment(7, 1);
    AddSegment(-1, 1);
    AddSegment(0, 10);
    // Object 0 is the tunnel, so 1 + 23 is segment 3 of rail 2. The layer must find its slot
    // without the index.
    static_cast<config::RailObjectData&>(*record.objects.at(1 + 23)).segmentIndex = -1;
    RailwayLayer& layer = LoadOnly<RailwayLayer>(kName);
    EXPECT_EQ(layer.GetRailObjects(2)[3]->id(), IdOf(2, 3));
    ShowAndLoad({0, 0, 480, 480});
    // The layer keeps all 40 regular segments, the 3 invalid ones and the tunnel, but shows only
    // the 41 objects that are not invalid.
    EXPECT_EQ(layer.objectCount(), 44);
    EXPECT_EQ(layer.layerView().ShownCount(), 41);

    layer.RemoveObjectsOfType(RailObjectType::Rail);
    ShowAndLoad({0, 0, 470, 470});
    EXPECT_THAT(layer.GetRailObjects(0), testing::Each(nullptr));
    EXPECT_EQ(layer.layerView().ShownCount(), 1);
}

TEST_F(RailwayLayerTest, WithInvalidLengthsNoRailIsVisible) {
    LoadWithoutLayers();
    // The last pair has a valid quotient, -200 / -20 = 10, so checking the number of segments
    // alone would not reject it.
    for (const auto& [total, piece] : {std::pair(0, 20), {200, 0}, {-200, -20}}) {
        record.railTotalLength = total;
        record.railPrefabLength = piece;
        const auto layer = std::make_shared<RailwayLayer>();
        ASSERT_TRUE(layer->Load(record));
        ShowAndLoad({0, 0, 480, 480});
        EXPECT_EQ(layer->layerView().ShownCount(), 1) << "only the tunnel";
        layer->Unload();
        TheMap().Update();
    }
    // 1e9 / 0.001 is 1e12 segments, more than an int can count, so no layer is created.
    EXPECT_FALSE(CreateRailwayLayer({"Endless", {480, 480}}, {1, 8, 0.001f, 1e9f}));
}

TEST_F(RailwayLayerTest, TheWidthDependsOnTheHeightEvenForHiddenSegmentsAndAboveTheMaximumUpdateHeight) {
    LoadWorld();
    RailwayLayer& layer = *MapMgr::GetMapLayer<MapLayerRailway>(kName)->Layer();
    const auto fly = [this](float z, float height) {
        MoveCamera(240, z, height);
        RunMapFrames(2);
    };
    // Segment 8 of rail 1 is at z 400. It is hidden while the height changes from 20 to 40 and
    // comes back without a further change, so its width must not depend on having been visible.
    // Width is the local z scale because rails run along local x.
    fly(400, 20);
    fly(100, 20);
    fly(100, 40);
    fly(400, 40);
    EXPECT_EQ(layer.GetObjectGameObject(IdOf(1, 8))->LocalScale(), (Vector3{1, 1, 2}));

    fly(400, 110);
    const std::vector<int> shown = ActiveSegments(layer, 3);
    // The camera is now near the far end of rail 3, at z 60. Above the maximum update height the
    // active segments stay as they were, while the width still follows the height.
    fly(50, 120);
    EXPECT_EQ(ActiveSegments(layer, 3), shown);
    EXPECT_EQ(layer.GetObjectGameObject(IdOf(3, 0))->LocalScale(), (Vector3{1, 1, 2.5f}));
}

TEST_F(RailwayLayerTest, AMapThatIsLoadedUnderAHighCameraHasRails) {
    ShipAssets();
    MapMgr::Init();
    // The camera is high before the map exists. Visibility is not updated at such heights, so
    // loading itself has to show the first segments.
    MapMgr::MapCameraRoot()->SetPosition({0, 500, 0});
    for (int move = 0; move < 2; ++move) CameraRig::Get().NoteMove(500);
    ASSERT_TRUE(MapMgr::LoadMap(model, 240, 240));
    RunMapFrames(2);
    EXPECT_EQ(Shown(kName), (Counts{{"House_lod1", 5}}));
}

TEST_F(RailwayLayerTest, OnlyTheMapOfAnEditorHasOutlines) {
    EXPECT_TRUE(LoadOnly<RailwayLayer>(kName).GetColliderOutlines().empty());
    MapMgr::UnloadMap();
    Map editor(/*isEditorMap=*/true);
    editor.Load(model, MapMgr::MapCamera(), {});
    const auto layer = CreateRailwayLayer({kName, {480, 480}}, {4, 4, 20, 300, {240, 0, 240}});
    EXPECT_EQ(Utils::GetRailwayLayerObstacles().size(), 4);
    // The rail is 4 wide and 300 long, but the map allows only 240 from its centre: the corner is
    // at x = 240 + 4 / 2 and z = 240 + 240, not at z 540.
    const std::vector<Vector3> second = layer->GetColliderPolygons().at(1);
    EXPECT_LT(Distance(second.at(1), {242, 0, 480}), 0.01f) << "at most half the map's width";
    layer->Reset();
    EXPECT_TRUE(Utils::GetRailwayLayerObstacles().empty());
}

TEST_F(RailwayLayerTest, OnlyAnglesAbove360AreReduced) {
    // 725 loses 360 twice and gives 5, while 720 stops at 360 rather than 0, because 360 is not
    // above the limit.
    for (const auto& [angle, clamped] : {std::pair(725, 5), {720, 360}, {360, 360}, {-30, -30}})
        EXPECT_EQ(RailwayLayer::ClampAngle(angle), clamped);
}

TEST_F(RailwayLayerTest, ABigMeshIsSplitBetweenTrianglesAndDestroyedWithItsViewer) {
    BigMeshViewer viewer;
    const Vector3 vertices[1];
    Ref<Mesh> last;
    // 60003 indices need three parts, 30000 + 30000 + 3, each a whole number of triangles. An
    // empty mesh still has one part.
    for (const auto& [indices, parts] : {std::pair(0, 1), {30000, 1}, {60003, 3}}) {
        viewer.Create({}, "mesh", vertices, std::vector<int>(indices), Color::White());
        RunFrame();
        EXPECT_EQ(viewer.mesh()->SubMeshes().size(), parts);
        EXPECT_EQ(viewer.mesh()->Triangles().size(), indices / 3);
        // Create replaces the mesh, and the previous one must be gone after a frame, when its Ref
        // tests false. In the first pass there is no previous mesh.
        EXPECT_FALSE(std::exchange(last, viewer.mesh()));
    }
}

}  // namespace
}  // namespace Qelt::Map
