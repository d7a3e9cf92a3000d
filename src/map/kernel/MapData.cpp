#include "map/kernel/MapData.h"

#include "map/file/PlivetData.h"
#include "map/kernel/CameraRig.h"
#include "map/obstacles/MapGlobalObstacleManager.h"
#include "map/obstacles/MapLocalObstacleManager.h"

namespace Qelt::Map {
namespace {

MapLODManager CreateLODManager(const config::MapLODConfig& table) {
    std::vector<MapLODManager::LOD> lods{{CameraRig::Get().heightRange.x}};
    for (size_t lod = 1; lod < table.lods.size(); ++lod) lods.push_back({table.lods[lod].cameraHeight});
    return MapLODManager(std::move(lods));
}

}  // namespace

MapData::MapData(const PlivetData& file, Vector3 viewCenter, Ref<SceneObject> mapRoot)
    : borderHeight(file.map.borderHeight),
      isCircleMap(file.map.isCircle),
      mapWidth_(file.map.width),
      mapHeight_(file.map.height),
      viewCenter_(viewCenter),
      lodManager_(CreateLODManager(file.map.lodConfig)) {
    const std::vector<config::PrefabGroup>& groups = file.terrainPrefabManager.groups;
    for (int group = 0; group < std::ssize(groups); ++group) {
        const std::vector<std::string>& paths = groups[group].prefabPaths;
        for (int slot = 0; slot < std::ssize(paths); ++slot) terrainPrefabManager_.SetPrefab(group, slot, paths[slot]);
    }

    const PlayableArea area{{mapWidth_, mapHeight_}, isCircleMap};
    localObstacleManager_ = std::make_unique<MapLocalObstacleManager>(area, file.localObstacleManager);
    globalObstacleManager_ = std::make_unique<MapGlobalObstacleManager>(area, file.globalObstacleManager, mapRoot);
    if (const config::CameraCollider& collider = file.cameraCollider; !collider.vertices.empty())
        cameraCollider_ = std::make_unique<MapCameraCollider>(collider.vertices, collider.indices);
}

MapData::~MapData() = default;

int MapData::ReserveCustomObjectIDs(int count) {
    if (customID_ < std::numeric_limits<int>::min() + count) throw std::overflow_error("the map has no ids left");
    return std::exchange(customID_, customID_ - count) - 1;
}

void MapData::AddModelTemplate(const std::shared_ptr<ModelTemplate>& temp) {
    modelTemplateManager_.AddModelTemplate(temp);
    for (int lod = 0; lod < temp->childLODCount(); ++lod) {
        for (const ChildPrefabTransform& child : temp->GetChildPrefabTransform(lod)) {
            modelTemplateManager_.AddModelTemplate(child.modelTemplate);
        }
    }
}

}  // namespace Qelt::Map
