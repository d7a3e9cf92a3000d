#pragma once

#include <unordered_map>

#include "engine/graphics/Camera.h"
#include "map/models/GameObjectPool.h"

class Mesh;

namespace Qelt::Map {

class MapObjectView;
class ModelTemplateRenderToTextureGameObjectManager;

/// The scene objects of a loaded map, and their root "MapRoot". `OnDestroy` destroys the root only in editor mode.
class MapView {
public:
    /// If `camera` is null and the scene has no "MapCamera", creates a camera.
    MapView(Vector3 viewCenter, Ref<Camera> camera);
    ~MapView();

    Ref<Camera> camera;

    Ref<SceneObject> root() const { return root_; }
    /// A sphere at the look-at point. Hidden at first.
    Ref<SceneObject> viewCenter() const { return viewCenter_; }
    Ref<SceneObject> poolObjectRoot() const { return poolObjectRoot_; }
    GameObjectPool& reusableGameObjectPool() { return reusableGameObjectPool_; }
    ModelTemplateRenderToTextureGameObjectManager& modelTemplateRenderToTextureGameObjectManager() const {
        return *quads_;
    }
    void ClearCachedGameObjects(const std::string& prefabPath) { reusableGameObjectPool_.Clear(prefabPath); }

    /// A view must call `RemoveMapObjectView` before the view is destroyed.
    void AddMapObjectView(int id, MapObjectView& view) { mapObjectViews_[id] = &view; }
    void RemoveMapObjectView(int id) { mapObjectViews_.erase(id); }
    MapObjectView* GetMapObjectView(int id) const;

    /// If the prefab cannot be loaded, returns an error model instead of null.
    static Ref<SceneObject> LoadGameObject(const std::string& path);
    /// Returns an empty object named after the path. In editor mode, the object shows a cube.
    static Ref<SceneObject> CreateErrorModel(const std::string& path);

    void MoveViewport(Vector3 offset, bool moveCamera);
    void SetVisible(bool visible) { root_->SetActive(visible); }
    void SetViewCenterActive(bool active) { viewCenter_->SetActive(active); }
    /// Shows or hides the root and the sphere at the look-at point.
    void SetActive(bool active);
    Vector2 GetViewportSizeFromScreen() const;

    /// Creates the outline of a rectangle on the ground. With `offset`, the origin is the centre of the rectangle, else
    /// its corner with the least x and z. The caller owns the object, its mesh and its material.
    static Ref<SceneObject> CreateBounds(float width, float height, Color color, bool offset);
    static Ref<Mesh> CreateBoundsMesh(float width, float height, bool offset);

    // The following three functions do nothing, because only an editor shows the bounds of the viewport.

    void PostInitialize() {}
    void CreateViewBounds() {}
    void SetViewBoundsVisible(bool /*visible*/) {}

    void OnDestroy();

private:
    Ref<SceneObject> root_;
    Ref<SceneObject> viewCenter_;
    Ref<SceneObject> poolObjectRoot_;
    GameObjectPool reusableGameObjectPool_{&LoadGameObject};
    std::unique_ptr<ModelTemplateRenderToTextureGameObjectManager> quads_;
    std::unordered_map<int, MapObjectView*> mapObjectViews_;
};

}  // namespace Qelt::Map
