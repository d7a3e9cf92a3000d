/*
 * Shows debug views of the map, one for each switch, and removes them again. The members hold the
 * views that are on, except for the regions, which are created and removed through static calls to
 * `NPCRegionViewer`. The gizmo display is shared by three views, so their functions end with
 * `SwitchGizmos`, after the members have changed. The boxes of the first view are added in
 * `EachFrame`, because cities and spots come and go with the viewport.
 */
#include "tools/map/developer/ViewerTools.h"

#include "developer/gizmos/DrawRendererBounds.h"
#include "developer/viewers/NPCRegionViewer.h"
#include "developer/viewers/RectangleMoveDebugger.h"
#include "developer/viewers/RenderTextureBlendTerrainLayerDataDebug.h"
#include "developer/viewers/TileLayerDebugger.h"
#include "engine/maths/Maths.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/MapDef.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "tools/map/developer/StandingGroups.h"
#include "tools/map/developer/ToolItems.h"

namespace Qelt::Map {
namespace {

// The grid and the regions both use this size, so their cells match.
constexpr Vector2 kToolRegion{MapDef::MAP_NPC_REGION_TILE_W, MapDef::MAP_NPC_REGION_TILE_H};
constexpr int kHighestRegionLevel = 6;

/// Returns example levels for the map's regions, which have no levels of their own. The levels increase towards the
/// map's centre.
std::vector<int> RingsOfLevels(Vector2 mapSize) {
    const Vector2Int regions = RegionPlanes::CountRegions(mapSize, kToolRegion).value();
    // The levels are stored row by row: region (x, y) has the index y * regions.x + x.
    std::vector<int> levels;
    for (int y = 0; y < regions.y; ++y) {
        for (int x = 0; x < regions.x; ++x) {
            // Adding 0.5 gives the centre of the region, which is then scaled to map units.
            const float outwards = Distance(Scale(Vector2{x + 0.5f, y + 0.5f}, kToolRegion), mapSize / 2);
            // On a map 1000 units wide, a region 100 units from the centre gives 0.8 * 6 = 4.8,
            // rounded up to level 5. At 500 units the level is 0.
            levels.push_back(Maths::CeilToInt(Maths::InverseLerp(mapSize.x / 2, 0, outwards) * kHighestRegionLevel));
        }
    }
    return levels;
}

void LookFromHeight(float height) { ToolItems::FlyTo(MapMgr::GetLookAtPosition(), height); }

}  // namespace

REGISTER_TYPE(ViewerTools);

void ViewerTools::AddItems() {
    ToolItems::AddSwitch("Gizmos", Bind(this, &ViewerTools::ShowGizmos));
    ToolItems::AddSwitch("Grid", Bind(this, &ViewerTools::ShowGrid));
    ToolItems::AddSwitch("Regions", Bind(this, &ViewerTools::ShowRegions));
    ToolItems::AddSwitch("Tiles", Bind(this, &ViewerTools::ShowTiles));
    ToolItems::AddSwitch("Rectangle", Bind(this, &ViewerTools::ShowRectangle));
}

// While the item "Gizmos" is on, adds boxes to cities and spots that have become visible.
void ViewerTools::EachFrame() {
    if (!groundDebug_) return;
    for (const Ref<SceneObject> group : StandingGroups()) {
        // This runs in each frame, so a group that already has its box must be skipped.
        if (group->GetComponent<DrawRendererBounds>()) continue;
        const auto whole = group->AddComponent<DrawRendererBounds>();
        whole->calculateBounds = true;
        boxes_.push_back(whole);
        for (const char* name : {"Palace", "mainBuilding"}) {
            // A group without a child of this name gets no box for it.
            if (const auto main = group->Find(name)) boxes_.push_back(main->AddComponent<DrawRendererBounds>());
        }
    }
}

void ViewerTools::WhenDestroyed() {
    // The boxes sit on cities and spots, which can outlive this component, so they must be
    // destroyed one by one.
    for (const Ref<Component> box : boxes_) Destroy(box);
    grid_.reset();
    NPCRegionViewer::OnDestroy();
    Gizmo::SetShown(false);
}

void ViewerTools::ShowGizmos(bool shown) {
    Destroy(std::exchange(groundDebug_, nullptr));
    // The exchange also empties the list, so `WhenDestroyed` does not destroy these boxes again.
    for (const Ref<Component> box : std::exchange(boxes_, {})) Destroy(box);
    if (shown) {
        groundDebug_ = SceneObject::Create("Ground debug", Owner());
        const auto debug = groundDebug_->AddComponent<RenderTextureBlendTerrainLayerDataDebug>();
        const auto* const ground = MapMgr::GetMapLayer<MapLayerGround>(MapDef::MAP_LAYER_NODE_GROUND);
        // Without a ground layer, `groundDebug_` is still set, so `EachFrame` adds the boxes all
        // the same.
        if (ground && ground->Layer()) debug->layerData = Share(ground->Layer()->layerData());
    }
    SwitchGizmos();
}

void ViewerTools::ShowGrid(bool shown) {
    if (!shown) return grid_.reset();
    constexpr int kAll = std::numeric_limits<int>::max();
    grid_.emplace(GridViewer::Setup{.name = "Grid viewer",
                                    .width = kAll,
                                    .height = kAll,
                                    .layerWidth = MapMgr::GetMapSize().x,
                                    .layerHeight = MapMgr::GetMapSize().y,
                                    .regionWidth = kToolRegion.x,
                                    .regionHeight = kToolRegion.y,
                                    .color0 = Color::White().WithAlpha(0.45f),
                                    .color1 = Color32{0x2F, 0x7D, 0xF6, 0x55}.ToColor(),
                                    .showText = true,
                                    .parent = Owner()});
    LookFromHeight(1500);
}

void ViewerTools::ShowRegions(bool shown) {
    if (!shown) return NPCRegionViewer::OnDestroy();
    NPCRegionViewer::Create(RingsOfLevels(MapMgr::GetMapSize()), kHighestRegionLevel, kToolRegion.x, kToolRegion.y,
                            Color32{0xFF, 0xF3, 0xC4}.ToColor(), Color32{0xBE, 0x27, 0x40}.ToColor(),
                            /*showText=*/false);
    LookFromHeight(MapMgr::GetMapCameraMaxHeight());
}

void ViewerTools::ShowTiles(bool shown) {
    Destroy(std::exchange(tiles_, nullptr));
    const auto* const front = MapMgr::GetMapLayer<MapLayerFront>(MapDef::MAP_LAYER_NODE_FRONT);
    // Without a front layer, `tiles_` stays null and the camera does not move.
    if (shown && front && front->Layer()) {
        tiles_ = SceneObject::Create("Tile viewer", Owner());
        tiles_->AddComponent<TileLayerDebugger>()->Create(front->Layer()->layerData());
        LookFromHeight(450);
    }
    SwitchGizmos();
}

void ViewerTools::ShowRectangle(bool shown) {
    // `WalkRectangle` never ends by itself, so stop it before its rectangle is destroyed. This
    // would also stop any other task that this component starts.
    StopAllTasks();
    Destroy(std::exchange(rectangle_, nullptr));
    if (shown) {
        StartTask(WalkRectangle(MapMgr::GetLookAtPosition() - Vector3{6.5f, 0, 4}));
        LookFromHeight(60);
    }
    // `WalkRectangle` sets `rectangle_` before its first wait. `StartTask` must have run it that
    // far by now, or the gizmos would not be switched on for the rectangle.
    SwitchGizmos();
}

Task ViewerTools::WalkRectangle(Vector3 anchor) {
    // The steps add up to zero, so the anchor goes round a triangle and does not drift. From (0,
    // 0) it moves to (3, -2), (3, 2) and back to (0, 0) in x and z.
    static constexpr Vector3 kRound[] = {{3, 0, -2}, {0, 0, 4}, {-3, 0, -2}};
    rectangle_ = RectangleMoveDebugger::CreateTestCase(anchor).Owner();
    for (size_t step = 0;; ++step) {
        // The first step follows at once and the others 1.5 seconds apart, so a round takes 4.5
        // seconds.
        RectangleMoveDebugger::CreateTestCase(anchor += kRound[step % std::size(kRound)]);
        co_await Wait::Seconds(1.5f);
    }
}

// If the tiles and the rectangle are on, switching off the tiles leaves the gizmos shown for the
// rectangle.
void ViewerTools::SwitchGizmos() const { Gizmo::SetShown(groundDebug_ || tiles_ || rectangle_); }

}  // namespace Qelt::Map
