#pragma once

#include <unordered_map>

#include "engine/graphics/Camera.h"
#include "map/models/GameObjectPool.h"

class Mesh;

namespace Qelt::Map {

class MapObjectView;
class ModelTemplateRenderToTextureGameObjectManager;

/// The scene side of a loaded map. Its root is the scene's "MapRoot", which outlives it except in editor mode.
class MapView {
public:
    /// Without a camera it makes one, unless the scene has a "MapCamera".
    MapView(Vector3 viewCenter, Ref<Camera> camera);
    ~MapView();

    Ref<Camera> camera;

    Ref<SceneObject> root() const { return root_; }
    /// A hidden ball at the point that is looked at.
    Ref<SceneObject> viewCenter() const { return viewCenter_; }
    Ref<SceneObject> poolObjectRoot() const { return poolObjectRoot_; }
    GameObjectPool& reusableGameObjectPool() { return reusableGameObjectPool_; }
    ModelTemplateRenderToTextureGameObjectManager& modelTemplateRenderToTextureGameObjectManager() const {
        return *quads_;
    }
    void ClearCachedGameObjects(const std::string& prefabPath) { reusableGameObjectPool_.Clear(prefabPath); }

    /// A view removes itself before it ends.
    void AddMapObjectView(int id, MapObjectView& view) { mapObjectViews_[id] = &view; }
    void RemoveMapObjectView(int id) { mapObjectViews_.erase(id); }
    MapObjectView* GetMapObjectView(int id) const;

    /// Never empty: what does not load gives the error model.
    static Ref<SceneObject> LoadGameObject(const std::string& path);
    /// An empty object named after the path; in editor mode it shows a cube.
    static Ref<SceneObject> CreateErrorModel(const std::string& path);

    void MoveViewport(Vector3 offset, bool moveCamera);
    void SetVisible(bool visible) { root_->SetActive(visible); }
    void SetViewCenterActive(bool active) { viewCenter_->SetActive(active); }
    /// Switches the root and the ball at the view's centre.
    void SetActive(bool active);
    Vector2 GetViewportSizeFromScreen() const;

    /// The outline of a rectangle on the ground, around the origin with `offset` and else beginning there. The object
    /// is the caller's, and so are its mesh and its material.
    static Ref<SceneObject> CreateBounds(float width, float height, Color color, bool offset);
    static Ref<Mesh> CreateBoundsMesh(float width, float height, bool offset);

    // An editor's view would show the bounds of the viewport here.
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
