/*
 * Builds the railway layer from its config record and, in editor mode, gives each rail a
 * rectangular outline. `Build` creates the data, connects the view, loads the records and then
 * generates the outlines, which take their angles from the data. The outlines feed the nav mesh in
 * `meshViewer_`, the collider polygons and the obstacle proxies.
 */
#include "map/layers/railway/RailwayLayer.h"

#include "map/file/MapModuleResourceMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

void RailwayLayer::Build(const config::MapLayerData& record) {
    const auto& railway = Expect<config::RailwayLayerData>(record);
    const RailInfo info{.railWidth = railway.railWidth,
                        .railCount = railway.count,
                        .railPrefabLength = railway.railPrefabLength,
                        .railTotalLength = railway.railTotalLength,
                        .railwayCenter = railway.center};
    // In editor mode the config stays null, so the width of the rails does not follow the camera.
    const Ref<KeepScaleConfig> scaleConfig =
        Map::Current().isEditorMode() ? nullptr : MapModuleResourceMgr::LoadResource<KeepScaleConfig>(kKeepScaleAsset);
    auto& data =
        MakeData<RailwayLayerData>(LayerSetup::Of(record), Utils::CreateLODGroupManager(record), scaleConfig, info);
    // The view needs the data, and it is connected before the records load.
    data.ReportTo(MakeView<RailwayLayerView>(data, /*loadsLater=*/true));
    data.LoadObjects<RailObjectData, config::RailObjectData>(record);
    GenerateRailColliders(info.railWidth, info.railwayCenter, info.railTotalLength, info.railCount,
                          info.railPrefabLength);
}

void RailwayLayer::GenerateRailColliders(float width, Vector3 center, float radius, int count, float railPrefabLength) {
    // This test comes before `Reset`, so outside editor mode the stored `railInfo` stays as it was
    // too.
    if (!Map::Current().isEditorMode()) return;
    Reset();
    // These values must be stored before the loop below, because `GetRailAngle` divides the full
    // turn by `railInfo.railCount`. The lines and slots of the layer data keep the count from
    // their construction.
    RailInfo& info = layerData().railInfo;
    info.railWidth = width;
    info.railCount = count;
    info.railTotalLength = radius;
    info.railPrefabLength = railPrefabLength;
    for (int rail = 0; rail < count; ++rail)
        colliders_.push_back(CreateRailCollider(layerData().GetRailAngle(rail), center, radius, width));
    ShowNavMesh();
}

void RailwayLayer::ShowNavMesh() {
    const std::vector<NavMeshBlock> blocks =
        Utils::CreateNavMesh(kRailwayLayer, GetTotalWidth(), GetTotalHeight(), 1, 1,
                             PrefabOutlineType::ObjectPlacementObstacle, /*walkableArea=*/false, /*useDelaunay=*/false,
                             /*radius=*/0, /*minimumAngle=*/0, std::numeric_limits<float>::max());
    if (blocks.empty()) return;
    meshViewer_.Create(gameObject(), "railway navmesh", blocks[0].vertices, blocks[0].indices,
                       Color32{255, 127, 39, 150}.ToColor());
}

Ref<PrefabOutline> RailwayLayer::CreateRailCollider(float angle, Vector3 center, float length, float width) const {
    // The number equals the rail's index, because `GenerateRailColliders` empties the list first
    // and appends each outline after this call.
    const Ref<SceneObject> object = SceneObject::Create("Rail " + std::to_string(colliders_.size()));
    object->SetParent(gameObject());
    object->SetEulerAngles({0, angle, 0});
    object->SetPosition(center);

    // The outline ends at half the map width at the latest: a length of 800 on a map 1000 wide
    // gives 500. The rectangle starts at the centre and runs along the object's own x axis, which
    // the rotation above turns in the direction of the rail.
    const float end = std::min(length, Map::Current().mapWidth() / 2);
    const Vector3 corners[] = {{0, 0, -width / 2}, {end, 0, -width / 2}, {end, 0, width / 2}, {0, 0, width / 2}};
    const Ref<PrefabOutline> outline = object->AddComponent<PrefabOutline>();
    outline->SetOutlineData(OutlineData(corners), PrefabOutlineType::NavMeshObstacle);
    outline->SetOutlineData(OutlineData(corners), PrefabOutlineType::ObjectPlacementObstacle);
    return outline;
}

void RailwayLayer::Reset() {
    // The list is emptied before the first outline is destroyed, so `colliders_` does not refer to
    // destroyed outlines.
    for (const Ref<PrefabOutline>& outline : std::exchange(colliders_, {})) {
        if (outline) Utils::DestroyGameObject(outline->gameObject());
    }
}

std::vector<std::vector<Vector3>> RailwayLayer::GetColliderPolygons() const {
    std::vector<std::vector<Vector3>> polygons;
    for (const Ref<PrefabOutline>& outline : colliders_)
        polygons.push_back(outline->GetWorldSpaceOutlineVertices(PrefabOutlineType::ObjectPlacementObstacle));
    return polygons;
}

std::vector<RailObjectData*> RailwayLayer::GetObjectsOfType(RailObjectType type) const {
    std::vector<RailObjectData*> found;
    for (MapObjectData* record : layerData().objects()) {
        if (auto* rail = dynamic_cast<RailObjectData*>(record); rail && rail->type() == type) found.push_back(rail);
    }
    return found;
}

void RailwayLayer::RemoveObjectsOfType(RailObjectType type) {
    // `GetObjectsOfType` returns a separate list, so the removals do not disturb a loop over the
    // layer's own objects.
    for (const RailObjectData* record : GetObjectsOfType(type)) RemoveObject(record->id());
}

// 450 gives 450 - 360 * (2 - 1) = 90. An exact multiple becomes 360 and not 0: for 720 the
// quotient is 2, so one turn is subtracted.
float RailwayLayer::ClampAngle(float angle) { return angle > 360 ? angle - 360 * (std::ceil(angle / 360) - 1) : angle; }

void RailwayLayer::OnDestroy() {
    ModelLayer::OnDestroy();
    meshViewer_.OnDestroy();
    Reset();
}

void MapLayerRailway::UpdateLayer() {
    // The flag is set on the first call, which passes the viewport without looking at the height.
    // The zoom is handled separately below, so the scale still follows the camera when the
    // viewport is not passed on.
    if (!std::exchange(wasUpdated_, true) || !StaysAbove(kMaxUpdateHeight)) PassViewport();
    if (ConsumeZoomChange()) Layer()->UpdateObjectScale();
}

Utils::Obstacles Utils::GetRailwayLayerObstacles() {
    Obstacles obstacles;
    // The cast gives null if the layer is missing or has another type, and the result is then
    // empty. It is also empty if no outlines were generated.
    if (const auto* railway = dynamic_cast<RailwayLayer*>(Map::Current().GetMapLayer(MapDef::MAP_LAYER_NODE_RAILWAY))) {
        for (const Ref<PrefabOutline>& outline : railway->GetColliderOutlines())
            obstacles.push_back(std::make_unique<ObstacleProxy>(*outline, Vector3::Zero()));
    }
    return obstacles;
}

}  // namespace Qelt::Map
