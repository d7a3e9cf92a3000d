/*
 * Builds the front layer from its config record and passes calls from the map on to it. `Build`
 * creates the data, connects the view and then loads the objects, in that order. The
 * `MapLayerFront` calls for units, obstacles and LOD flicker do nothing while `Layer()` is null.
 */
#include "map/layers/front/GridModelLayer.h"

#include "map/file/MapModuleResourceMgr.h"

namespace Qelt::Map {

void GridModelLayer::Build(const config::MapLayerData& record) {
    Expect<config::GridModelLayerData>(record);
    std::vector<Ref<KeepScaleConfig>> scaleConfigs;
    for (const char* path :
         {"Assets/Res/config/keep_decoration_size.asset", "Assets/Res/config/keep_decoration1_size.asset"}) {
        scaleConfigs.push_back(MapModuleResourceMgr::LoadResource<KeepScaleConfig>(path));
    }
    auto& data = MakeData<TileGridObjectLayerData>(LayerSetup::Of(record), std::move(scaleConfigs));
    // The view must be connected before `LoadObjects`, because adding a record already sets its
    // active state, and the view would miss that change.
    data.ReportTo(MakeView<TileGridObjectLayerView>(data, /*loadsLater=*/true));
    data.LoadObjects<ModelData, config::GridModelData>(record);
}

int GridModelLayer::GetModelTemplateID(float x, float z) const {
    const Vector2Int cell = FromWorldPositionToCoordinate({x, 0, z});
    const MapObjectData* tile = GetObjectData(cell.x, cell.y);
    return tile ? tile->GetModelTemplateID() : 0;
}

void GridModelLayer::ShowObstacles(bool visible) {
    std::vector<MapObjectData*> bigTiles;
    // If `visible` is false, the list stays empty and the view only hides obstacles.
    if (visible) layerData().GetTilesInViewport(bigTiles);
    layerView().ShowObstacles(bigTiles);
}

void GridModelLayer::AddObject(const std::shared_ptr<MapObjectData>&) {
    throw std::logic_error("GridModelLayer.AddObject is not implemented");
}

void GridModelLayer::RemoveObject(int) { throw std::logic_error("GridModelLayer.RemoveObject is not implemented"); }

void MapLayerFront::OnShowNPC(int64_t npcID, Vector3 center, float radius) {
    if (Layer()) Layer()->OnShowNPC(npcID, center, radius);
}

void MapLayerFront::OnHideNPC(int64_t npcID) {
    if (Layer()) Layer()->OnHideNPC(npcID);
}

void MapLayerFront::ShowObstacle(bool visible) {
    if (Layer()) Layer()->ShowObstacles(visible);
}

void MapLayerFront::SetDisableLODFlicker(bool disable) {
    if (Layer()) Layer()->SetDisableLODFlicker(disable);
}

void MapLayerFront::UpdateLayer() {
    // Returning here also skips the rescaling below, not just the viewport.
    if (StaysAbove(kMaxUpdateHeight)) return;
    PassViewport();
    if (ConsumeZoomChange()) Layer()->UpdateObjectScale();
}

}  // namespace Qelt::Map
