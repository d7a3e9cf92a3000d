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
    /// An object has got its view.
    virtual void OnAddMapObject(MapObjectData& objectData) = 0;
    virtual void OnAddMapLayer(MapLayerBase& mapLayer) = 0;
    /// A view has taken a new zoom.
    virtual void OnMapObjectLODChange(MapObjectView& view) = 0;
};

/// A camera that is low and looks almost level sees too far for its footprint to be of use, and gets a fixed viewport.
struct ViewportUpdateSetting {
    float cameraRotationThreshold = 25;
    float cameraHeightThreshold = 10;
    float viewportWidth = 100;
    float viewportHeight = 300;
};

/// The loaded world map: its data, its scene side, its layers, and the queues that spread their work over frames. It
/// lies on the plane y = 0, and the y of its rectangles is the world's z. There is one map at a time, the current map:
/// creating another unloads it. It must not be unloaded from inside its own calls.
class Map {
public:
    /// Null if there is none.
    static Map* currentMap();
    /// Unloads the present map if it is another one.
    static void SetCurrentMap(Map* map);
    /// The current map; throws if there is none.
    static Map& Current();

    /// The listener must outlive the map.
    explicit Map(bool isEditorMap = false, MapEventListener* listener = nullptr);
    Map(const Map&) = delete;
    virtual ~Map();

    /// Everything but the layers, which the caller loads from the same file.
    void Load(const PlivetData& editorData, Ref<Camera> camera, Vector3 viewCenter, const Rect& viewport = {});
    /// Does nothing if the map has been unloaded before.
    void Unload();
    /// A frame's work before that of the layers: viewport, queued models, destroyed objects, fades.
    void Update();
    /// A frame's work after that of the layers: the frame actions.
    void LateUpdate();

    bool inAction = false;
    /// Whether the layers follow the zoom.
    bool enableLOD = true;

    CallbackList<float> ZoomChangeEvent;
    /// Raised with the layer's name and its new LOD.
    CallbackList<const std::string&, int> MapLayerLODChangeEvent;
    /// Raised with the layer's data, the object's id and its scene object.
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

    /// Whether a circle on the ground touches an obstacle or leaves the map.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;

    // Frame actions.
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
    /// Whether no model and no frame action is waiting, apart from those that run for ever.
    bool IsIdle() const { return loadingTaskManager_.IsIdle() && frameActions_.IsIdle(); }

    // Layers, in the order in which they were added. A search gives the first match, or null, -1 or 0.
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

    // Objects.
    int nextCustomObjectID() { return data().nextCustomObjectID(); }
    void AddObject(std::shared_ptr<BaseObject> obj) { objects_.AddObject(std::move(obj)); }
    void RemoveObject(const BaseObject& obj) { objects_.RemoveObject(obj); }
    /// The object with that id; null unless it is a `T`.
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

    // Templates.
    /// Null if its path has a template already. An id of 0 asks for a new one.
    ModelTemplate* AddModelTemplate(ModelTemplate::Description description);
    ModelTemplate* FindModelTemplate(const std::string& prefabPath) const;
    ModelTemplate* GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                            ModelTemplateTraits traits = {});
    ModelTemplate* GetEntityModelTemplate(int objectDataID) const;
    void ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);
    bool HasCachedObject(const std::string& prefabPath) const;
    /// Loads what the templates marked for it show, and with `instantiate` puts a copy of each into the pool.
    void PreloadUsedPrefabs(bool instantiate);

    // The viewport: the ground on which the layers show their objects.
    const Rect& viewport() const { return viewport_; }
    void SetViewport(const Rect& viewport) { viewport_ = viewport; }
    virtual bool updateViewport() const { return true; }
    /// From the camera, except in editor mode.
    void UpdateViewport();
    Vector3 viewCenter() const { return data().viewCenter(); }
    void SetLookAtPosition(Vector3 newViewCenter);
    void SetEditorLookAtPosition(Vector3 newViewCenter, Vector2 viewportSize);
    /// Whether the look-at point has been set in this frame, or the viewport has changed for another reason, such as a
    /// window of another shape.
    bool isViewportMoved() const { return viewportMoved_; }
    /// The ground that a camera sees which looks along z. Where it sees the sky, the ground ends at the far plane.
    static Rect GetViewportRect(const Camera& camera, float fov, Vector3 cameraPos);
    Rect GetViewportRect() const;
    Vector2 GetViewportSize(float widthExtension, float heightExtension) const;
    Vector2 CalculateViewportSizeFromHeight(float height) const;
    /// The size of the rectangle around that centre which covers what is seen.
    Vector2 CalculateViewSize(Vector3 viewCenter) const;

    // The camera.
    Ref<Camera> camera() const { return view_ ? view_->camera : nullptr; }
    float GetCameraHeight() const;
    static float GetCameraFOVAtHeight(float cameraHeight);
    static Vector2 GetCameraMoveHeightRange();
    static Vector3 GetViewCenterFromCamera(const Camera& camera, Vector3 cameraPos);
    /// Where the camera, turned as it is, must stand to look at a point from that height above it.
    Vector3 CalculateCameraPositionFromLookAtPosition(float posX, float posZ, float cameraHeight, float posY = 0) const;
    static Vector3 CalculateCameraPosition(const SceneObject& eye, Vector3 lookAt, double cameraHeight);
    Vector3 FromScreenToWorldPosition(Vector2 screenPos, float planeHeight = 0) const;
    Vector3 FromScreenCenterToWorldPosition() const;

    // The zoom.
    float GetZoom() const { return data().zoom; }
    void SetZoom(float zoom);
    float CalculateCameraZoom(float cameraHeight) const { return data().lodManager().GetZoom(cameraHeight); }
    float CalculateCameraHeightFromZoom(float zoom) const { return data().lodManager().GetCameraHeight(zoom); }

protected:
    virtual void LoadMapData(const PlivetData& editorData, Vector3 viewCenter);
    virtual void OnUnload() {}

private:
    MapLayerBase* FindLayer(const std::function<bool(const MapLayerBase&)>& matches) const;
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
