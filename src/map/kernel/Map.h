#pragma once

#include "engine/graphics/Camera.h"
#include "engine/object/CallbackList.h"
#include "map/file/LayerRecords.h"
#include "map/kernel/FrameActionManager.h"
#include "map/kernel/GameMessageQueue.h"
#include "map/kernel/MapData.h"
#include "map/kernel/MapObjectManager.h"
#include "map/kernel/MapView.h"
#include "map/models/ModelLoadingTaskManager.h"

namespace Qelt::Map {

class MapLayerBase;
class MapLayerData;
class MapObjectData;

class MapEventListener {
public:
    virtual ~MapEventListener() = default;
    /// Called when the view of an object has been created.
    virtual void OnAddMapObject(MapObjectData& objectData) = 0;
    virtual void OnAddMapLayer(MapLayerBase& mapLayer) = 0;
    /// Called for each visible view after the LOD of its layer has changed. Not called for the circle border.
    virtual void OnMapObjectLODChange(MapObjectView& view) = 0;
};

/// If the camera's pitch and height are below these thresholds, the viewport has a fixed size, because such a camera
/// sees very distant ground.
struct ViewportUpdateSetting {
    float cameraRotationThreshold = 25;
    float cameraHeightThreshold = 10;
    float viewportWidth = 100;
    float viewportHeight = 300;
};

/// The loaded world map. It owns the map's data, the objects in the scene, the layers, and the queues that spread work
/// over frames. The ground is the plane y = 0. The y of a rectangle is the world's z.
///
/// Only one map can be loaded at a time, the current map. Creating another map unloads the current map. A map must not
/// be unloaded from its own functions or events.
class Map {
public:
    /// Returns null if there is no map.
    static Map* currentMap();
    /// If another map is current, unloads that map.
    static void SetCurrentMap(Map* map);
    /// Throws if there is no map.
    static Map& Current();

    /// The listener must outlive the map.
    explicit Map(bool isEditorMap = false, MapEventListener* listener = nullptr);
    Map(const Map&) = delete;
    virtual ~Map();

    /// Loads everything except the layers, which the caller creates from the same file.
    void Load(const PlivetData& editorData, Ref<Camera> camera, Vector3 viewCenter, const Rect& viewport = {});
    /// Does nothing if the map is already unloaded.
    void Unload();
    /// Call this in each frame before updating the layers. Updates the viewport and the crossfades, loads queued
    /// models, and removes destroyed objects.
    void Update();
    /// Call this in each frame after updating the layers. Runs the frame actions.
    void LateUpdate();

    bool inAction = false;
    /// If false, only the layer of dynamic objects changes its LOD.
    bool enableLOD = true;

    CallbackList<float> ZoomChangeEvent;
    /// Arguments: the layer's name and its new LOD.
    CallbackList<const std::string&, int> MapLayerLODChangeEvent;
    /// Arguments: the layer's data, the object's id and its scene object.
    CallbackList<MapLayerData&, int, Ref<SceneObject>> MapObjectLoadEvent;
    CallbackList<MapLayerData&, int, Ref<SceneObject>> MapObjectUnloadEvent;
    void OnMapLayerLODChanged(const std::string& layerName, int lod) { MapLayerLODChangeEvent.Invoke(layerName, lod); }
    void OnMapGameObjectLoaded(MapLayerData& layerData, int objectID, Ref<SceneObject> object);
    void OnMapGameObjectUnloaded(MapLayerData& layerData, int objectID, Ref<SceneObject> object);

    /// Throws before `Load` and after `Unload`.
    MapData& data() const;
    /// Throws before `Load` and after `Unload`.
    MapView& view() const;
    Ref<SceneObject> root() const { return view().root(); }
    float mapWidth() const { return data().mapWidth(); }
    float mapHeight() const { return data().mapHeight(); }
    Vector3 center() const { return {mapWidth() / 2, 0, mapHeight() / 2}; }
    const std::string& dataFolder() const { return dataFolder_; }
    void SetDataFolder(std::string_view folder);
    bool isEditorMode() const { return isEditorMap_; }
    MapEventListener* eventListener() const { return listener_; }

    GameMessageQueue& messageQueue() { return messageQueue_; }
    void BroadcastMessage(const GameMessage& msg) { messageQueue_.BroadcastGameMessage(msg); }
    ModelLoadingTaskManager& loadingTaskManager() { return loadingTaskManager_; }

    /// True if the circle touches an obstacle or is not completely inside the playable area.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;

    FrameActionManager& frameActionManager() { return frameActions_; }
    int AddFrameActionQueue(std::string_view debugName) { return frameActions_.AddQueue(debugName); }
    void AddFrameAction(int queue, std::unique_ptr<FrameAction> action, bool addFirst = false) {
        frameActions_.AddAction(queue, std::move(action), addFirst);
    }
    void AddFrameActions(int queue, std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst = false) {
        frameActions_.AddActions(queue, std::move(actions), addFirst);
    }
    void InsertFrameAction(int queue, FrameActionQueue::Position pos, std::unique_ptr<FrameAction> action) {
        frameActions_.InsertFrameAction(queue, pos, std::move(action));
    }
    void PromoteFrameAction(int queue, FrameActionQueue::Position pos) { frameActions_.PromoteAction(queue, pos); }
    bool HasAction(int queue, int64_t key) const { return frameActions_.HasAction(queue, key); }
    FrameAction* FindAction(int queue, int64_t key) const { return frameActions_.FindAction(queue, key); }
    auto FindActionPos(int queue, int64_t key) const { return frameActions_.FindActionPos(queue, key); }
    bool RemoveFrameAction(int queue, int64_t key) { return frameActions_.RemoveAction(queue, key); }
    bool RemoveFrameActionsOfType(int queue, FrameActionType type) {
        return frameActions_.RemoveActionsOfType(queue, type);
    }
    /// True if no model and no frame action is pending. Ignores actions that stay in their queue (`keepAlive`).
    bool IsIdle() const { return loadingTaskManager_.IsIdle() && frameActions_.IsIdle(); }

    // Layers, in the order in which they were added. A search returns the first match. If there is no match, a search
    // returns null, the index -1 or the id 0.

    bool AddMapLayer(std::shared_ptr<MapLayerBase> layer);
    bool RemoveMapLayer(int index);
    void RemoveMapLayerByID(int layerID);
    int GetMapLayerCount() const { return static_cast<int>(layers_.size()); }
    int GetMapLayerIndex(const MapLayerBase* layer) const;
    MapLayerBase* GetMapLayer(int index) const;
    MapLayerBase* GetMapLayer(std::string_view name) const;
    MapLayerBase* GetMapLayerByID(int layerID) const;
    MapLayerBase* GetMapLayerOfType(const std::type_info& type) const;
    int GetObjectLayerID(int objectID) const;
    void RefreshObjectsInViewport();

    int nextCustomObjectID() { return data().nextCustomObjectID(); }
    void AddObject(std::shared_ptr<BaseObject> obj) { objects_.AddObject(std::move(obj)); }
    void RemoveObject(const BaseObject& obj) { objects_.RemoveObject(obj); }
    /// Returns null if there is no object with that id, or if the object is not a `T`.
    template <class T = BaseObject>
    T* FindObject(int objectID) const {
        return dynamic_cast<T*>(objects_.FindObject(objectID));
    }
    void DestroyObject(BaseObject* obj) { objects_.DestroyObject(obj); }
    void DestroyObject(int objectID) { objects_.DestroyObject(objectID); }
    size_t ObjectCount() const { return objects_.Count(); }
    MapObjectView* GetMapObjectView(int id) const { return view().GetMapObjectView(id); }
    Ref<SceneObject> GetMapObjectGameObject(int id) const;
    void SetViewBoundsVisible(bool visible) { view().SetViewBoundsVisible(visible); }

    /// Returns null if there is already a template for the path. If the id is 0, uses a new id.
    ModelTemplate* AddModelTemplate(ModelTemplate::Description description);
    ModelTemplate* FindModelTemplate(const std::string& prefabPath) const;
    ModelTemplate* GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                            ModelTemplateTraits traits = {});
    ModelTemplate* GetEntityModelTemplate(int objectDataID) const;
    void ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);
    bool HasCachedObject(const std::string& prefabPath) const;
    /// Loads the prefabs of all templates that are marked for preloading, and of their children. With `instantiate`,
    /// also adds a copy of each prefab to the object pool.
    void PreloadUsedPrefabs(bool instantiate);

    // The viewport: the ground on which the layers show their objects. Listeners and components of models must not call
    // `SetViewport`, `UpdateViewport` or `SetEditorLookAtPosition`, because a layer that is being updated would show
    // wrong objects.

    const Rect& viewport() const { return viewport_; }
    void SetViewport(const Rect& viewport) { viewport_ = viewport; }
    virtual bool updateViewport() const { return true; }
    /// Computes the viewport from the camera. Does nothing in editor mode.
    void UpdateViewport();
    Vector3 viewCenter() const { return data().viewCenter(); }
    void SetLookAtPosition(Vector3 newViewCenter);
    void SetEditorLookAtPosition(Vector3 newViewCenter, Vector2 viewportSize);
    /// True if the look-at point was set or the viewport has changed since the last `LateUpdate`. The viewport also
    /// changes when the window is resized.
    bool isViewportMoved() const { return viewportMoved_; }
    /// Returns a rectangle that contains the ground that the camera sees. The camera must not be rotated about y. If
    /// the camera sees the horizon, the rectangle ends at the far plane.
    static Rect GetViewportRect(const Camera& camera, float fov, Vector3 cameraPos);
    Rect GetViewportRect() const;
    Vector2 GetViewportSize(float widthExtension, float heightExtension) const;
    Vector2 CalculateViewportSizeFromHeight(float height) const;
    /// Returns the size of a rectangle around `viewCenter` that contains the visible ground.
    Vector2 CalculateViewSize(Vector3 viewCenter) const;

    Ref<Camera> camera() const { return view_ ? view_->camera : nullptr; }
    float GetCameraHeight() const;
    static float GetCameraFOVAtHeight(float cameraHeight);
    static Vector2 GetCameraMoveHeightRange();
    static Vector3 GetViewCenterFromCamera(const Camera& camera, Vector3 cameraPos);
    /// Returns the position from which the camera, with its present rotation, looks at the point. `cameraHeight` is the
    /// camera's height above the point.
    Vector3 CalculateCameraPositionFromLookAtPosition(float posX, float posZ, float cameraHeight, float posY = 0) const;
    static Vector3 CalculateCameraPosition(const SceneObject& eye, Vector3 lookAt, double cameraHeight);
    Vector3 FromScreenToWorldPosition(Vector2 screenPos, float planeHeight = 0) const;
    Vector3 FromScreenCenterToWorldPosition() const;

    float GetZoom() const { return data().zoom; }
    void SetZoom(float zoom);
    float CalculateCameraZoom(float cameraHeight) const { return data().lodManager().GetZoom(cameraHeight); }
    float CalculateCameraHeightFromZoom(float zoom) const { return data().lodManager().GetCameraHeight(zoom); }

protected:
    virtual void LoadMapData(const PlivetData& editorData, Vector3 viewCenter);
    virtual void OnUnload() {}

private:
    MapLayerBase* FindLayer(const std::function<bool(const MapLayerBase&)>& matches) const;
    /// Calls `visit` for each layer. A component of a model may add or remove layers during the loop.
    void ForEachLayer(const std::function<void(MapLayerBase&)>& visit) const;
    void LoadModelTemplates(const PlivetData& editorData);
    void MoveViewCenter(Vector3 newViewCenter);

    bool isEditorMap_;
    MapEventListener* listener_;
    std::unique_ptr<MapData> data_;
    std::unique_ptr<MapView> view_;
    std::string dataFolder_;
    MapObjectManager objects_;
    GameMessageQueue messageQueue_;
    ModelLoadingTaskManager loadingTaskManager_;
    FrameActionManager frameActions_;
    std::vector<std::shared_ptr<MapLayerBase>> layers_;
    Rect viewport_;
    ViewportUpdateSetting viewportUpdateSetting_;
    bool viewportMoved_ = false;
};

}  // namespace Qelt::Map
