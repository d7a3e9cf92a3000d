/*
 * Tests circles and polygons against one obstacle mesh for the whole map, shows that mesh on
 * request, and builds the separate collider for the camera. The queries use the quad tree and the
 * playable area, so they work the same whether the view is visible, hidden or was never created.
 */
#include "map/obstacles/MapGlobalObstacleManager.h"

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Mesh.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/kernel/MapDef.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

// `quadTree_` is built from `mesh_`, so `mesh_` must stay declared before it in the class.
MapGlobalObstacleManager::MapGlobalObstacleManager(PlayableArea area, const config::MapGlobalObstacleManager& record,
                                                   Ref<SceneObject> mapRoot)
    : area_(area),
      materialPath_(record.obstacleMaterialPath),
      mesh_(record.obstacleVertices, record.obstacleIndices),
      quadTree_(mesh_.CreateTree(area.size)) {
    // Without vertices `view_` stays null, which the visibility functions and `obstacleMesh`
    // check.
    if (mesh_.vertices().empty()) return;
    Ref<Material> material =
        MapModuleResourceMgr::LoadMaterial(materialPath_.empty() ? ObstacleMesh::kDefaultMaterial : materialPath_);
    // `ownMaterial_` is set only for the substitute, so the destructor does not destroy a material
    // that was loaded from a file.
    if (!material) material = ownMaterial_ = Material::Create(Shader::Find("Unlit/Transparent"));
    view_ = mesh_.CreateView("Global Obstacle View", material);
    view_->SetParent(mapRoot, Keep::World);
}

MapGlobalObstacleManager::~MapGlobalObstacleManager() {
    Utils::DestroyGameObject(view_);
    Utils::DestroyGameObject(ownMaterial_);
}

bool MapGlobalObstacleManager::IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const {
    return !area_.Holds({centerX, centerZ}, radius) ||
           quadTree_.IsTriangleIntersectedWithCircle(centerX, centerZ, radius);
}

bool MapGlobalObstacleManager::IsGlobalObstaclesVisible() const { return view_ && view_->IsActiveItself(); }

void MapGlobalObstacleManager::SetGlobalObstaclesVisible(bool visible) {
    if (view_) view_->SetActive(visible);
}

Ref<Mesh> MapGlobalObstacleManager::obstacleMesh() { return view_ ? mesh_.EngineMesh() : nullptr; }

MapCameraCollider::MapCameraCollider(std::span<const Vector3> vertices, std::span<const int> indices)
    : mesh_(vertices, indices), gameObject_(SceneObject::Create("Map Camera Collider")) {
    // Like the map's root, the collider must survive scene loads.
    gameObject_->SurviveSceneLoads();
    // Falls back to layer 0 if the lookup finds no number for the layer name.
    gameObject_->SetLayer(Layers::NumberOf(MapDef::CAMERA_COLLIDER_LAYER).value_or(0));
    gameObject_->AddComponent<MeshCollider>()->mesh = mesh_.EngineMesh();
}

MapCameraCollider::~MapCameraCollider() { Utils::DestroyGameObject(gameObject_); }

}  // namespace Qelt::Map
