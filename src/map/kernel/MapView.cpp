/*
 * Sets up the scene objects of a map and takes them down again. The constructor finds or creates
 * the root first, because the camera, the sphere and the quads are attached to it. Prefabs are
 * loaded through `LoadGameObject`, which is also the loader of the object pool. The destructor
 * does not call `OnDestroy`, so the owner must do so while the current `Map` still exists.
 */
#include "map/kernel/MapView.h"

#include "core/log/D.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Primitives.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/Scenes.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Projection.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/kernel/SceneUtils.h"
#include "map/quads/ModelTemplateRenderToTextureGameObjectManager.h"

namespace Qelt::Map {

MapView::MapView(Vector3 viewCenter, Ref<Camera> mapCamera)
    : camera(mapCamera), root_(Scenes::Find(MapDef::MAP_ROOT_NAME)) {
    if (!root_) {
        if (!Map::Current().isEditorMode()) D::Warning("Can't find map root {0}", MapDef::MAP_ROOT_NAME);
        root_ = SceneObject::Create(MapDef::MAP_ROOT_NAME);
    }
    // If the scene has a "MapCamera" but none was passed in, `camera` stays null until someone
    // sets it.
    if (!camera && !Scenes::Find(MapDef::MAP_CAMERA_NAME)) {
        camera = SceneObject::Create(MapDef::MAP_CAMERA_NAME)->AddComponent<Camera>();
        camera->Owner().SetParent(root_, Keep::World);
    }
    // Has no parent, so `OnDestroy` must destroy it separately from the root.
    poolObjectRoot_ = SceneObject::Create("Pool Objects");

    viewCenter_ = Primitives::Create(Primitives::Shape::Sphere, "View Center");
    viewCenter_->SetActive(false);
    viewCenter_->SetParent(root_, Keep::World);
    viewCenter_->SetPosition(viewCenter);
    quads_ = std::make_unique<ModelTemplateRenderToTextureGameObjectManager>(root_);
}

MapView::~MapView() = default;

MapObjectView* MapView::GetMapObjectView(int id) const {
    const auto found = mapObjectViews_.find(id);
    return found == mapObjectViews_.end() ? nullptr : found->second;
}

// Handles the dummy name before loading, because it is not an asset path. An empty path skips the
// loader and gives an error model.
Ref<SceneObject> MapView::LoadGameObject(const std::string& path) {
    if (path == MapDef::DUMMY_OBJECT_NAME) return SceneObject::Create("Dummy");
    const Ref<SceneObject> loaded = path.empty() ? nullptr : MapModuleResourceMgr::LoadGameObject(path);
    return loaded ? loaded : CreateErrorModel(path);
}

Ref<SceneObject> MapView::CreateErrorModel(const std::string& path) {
    const Ref<SceneObject> model = SceneObject::Create(path);
    if (Map::Current().isEditorMode()) {
        const Ref<SceneObject> cube = Primitives::Create(Primitives::Shape::Cube, "Cube");
        cube->SetParent(model);
        cube->SetLocalScale(Vector3::One() * 10);
    }
    return model;
}

// The camera moves by the full offset, but the sphere keeps its height, as the look-at point in
// `MapData` does. Both must get the same offsets to stay together. `camera` must be set if
// `moveCamera` is true.
void MapView::MoveViewport(Vector3 offset, bool moveCamera) {
    if (moveCamera) camera->Owner().SetPosition(camera->Owner().Position() + offset);
    viewCenter_->SetPosition(viewCenter_->Position() + Vector3{offset.x, 0, offset.z});
}

void MapView::SetActive(bool active) {
    SetVisible(active);
    SetViewCenterActive(active);
}

Vector2 MapView::GetViewportSizeFromScreen() const { return Utils::GetViewportSizeFromScreen(*camera); }

Ref<SceneObject> MapView::CreateBounds(float width, float height, Color color, bool offset) {
    const Ref<Material> material = Material::Create(Shader::Find("Unlit/Color"));
    material->SetColor(Material::kMainColor, color);

    const Ref<SceneObject> outline = SceneObject::Create("XZSquareBounds");
    const Ref<MeshRenderer> renderer = outline->AddComponent<MeshRenderer>();
    // The mesh has size 1 and the object's scale stretches it. With `offset` and a width of 200, x
    // runs from -0.5 to 0.5 in the mesh and from -100 to 100 in the scene.
    renderer->mesh = CreateBoundsMesh(1, 1, offset);
    renderer->SetSharedMaterial(material);
    renderer->castsShadow = false;
    outline->SetLocalScale({width, 1, height});
    return outline;
}

Ref<Mesh> MapView::CreateBoundsMesh(float width, float height, bool offset) {
    const float x = offset ? -width / 2 : 0;
    const float z = offset ? -height / 2 : 0;
    const Ref<Mesh> mesh = Mesh::Create("XZSquareBounds");
    mesh->SetVertices({{{x, 0, z}}, {{x + width, 0, z}}, {{x + width, 0, z + height}}, {{x, 0, z + height}}});
    // Each pair of indices is one edge, and the last pair closes the outline.
    mesh->SetIndices({0, 1, 1, 2, 2, 3, 3, 0}, Topology::Lines);
    return mesh;
}

// The quads and the pool are cleaned up while their parent objects still exist. Each pointer is
// set to null as its object is destroyed, so the methods that use the root or the sphere must not
// be called afterwards.
void MapView::OnDestroy() {
    quads_->OnDestroy();
    reusableGameObjectPool_.OnDestroy();
    Utils::DestroyGameObject(std::exchange(viewCenter_, nullptr));
    // Outside editor mode the root stays in the scene, where the next `MapView` can find it by
    // name. The sphere is therefore destroyed on its own above.
    if (Map::Current().isEditorMode()) Utils::DestroyGameObject(std::exchange(root_, nullptr));
    Utils::DestroyGameObject(std::exchange(poolObjectRoot_, nullptr));
}

}  // namespace Qelt::Map
