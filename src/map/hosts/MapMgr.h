#pragma once

#include "engine/graphics/Camera.h"
#include "engine/object/CallbackList.h"
#include "map/layers/MapLayer.h"

namespace Qelt::Map {

class Map;
struct PlivetData;

/// The interface to the world map. To load the map and connect it with the camera:
///
///     MapMgr::Init();
///     MapMgr::LoadMap("Assets/Res/Map/MapData/mapData.bytes", 0, 0);
///     MapCameraMgr::SetCameraPositionChangingListener([](Vector3 lookAt, float cameraHeight, float zoom) {
///         MapMgr::SetLookAtPosition(lookAt.x, lookAt.z, cameraHeight);
///         MapMgr::SetZoom(zoom);
///     });
///
/// To update the map, in each frame:
///
///     InputMgr::Update();
///     MapMgr::LateUpdate();
///
/// If no map is loaded, functions that need a map do nothing, or return null, zero or false. Positions on the ground
/// are x and z.
class MapMgr {
public:
    /// Creates the root object, with the camera and a node for each layer. The root object is kept when maps and scenes
    /// are unloaded.
    static void Init();
    static void CreateMapRootObject();
    /// Unloads the map and destroys the root.
    static void DeInit();
    static Ref<SceneObject> MapRoot();
    static void SetActive(bool v);

    /// Unloads the present map and loads another, looking at the given point, or at (0, 0) if that is not finite.
    /// Returns false and logs an error if the map cannot be loaded.
    static bool LoadMap(const std::string& baseMapDataName, float initX, float initY);
    static bool LoadMap(const PlivetData& model, float initX, float initY);
    /// Must not be called from the map's own events.
    static void UnloadMap();
    static bool IsLoaded();

    /// Does nothing. Call `LateUpdate` instead.
    static void Update() {}
    static void LateUpdate();

    // The camera:

    /// Also moves the camera root.
    static void SetLookAtPosition(float posX, float posY, float cameraHeight);
    static Vector3 GetLookAtPosition();
    /// Does nothing if the zoom differs from the present one by 0.0001 or less.
    static void SetZoom(float zoomValue);
    static float GetZoom();
    static float CalculateCameraZoom(float cameraHeight);
    static float CalculateCameraHeightFromZoom(float zoom);
    static Vector3 CalculateCameraPositionFromLookAtPosition(const SceneObject& cameraRoot, float posX, float posZ,
                                                             double cameraHeight, float posY = 0);
    static Vector3 CalculateCameraPositionFromLookAtPosition(float posX, float posZ, double cameraHeight,
                                                             float posY = 0);
    static Vector3 CalculateLookAtPositionFromCameraPose(Vector3 cameraPos);
    static float GetCameraFOVAtHeight(float cameraHeight);
    static Vector2 GetCameraMoveHeightRange();
    static float GetMapCameraMaxHeight() { return GetCameraMoveHeightRange().y; }
    static void SetMinimumCameraHeight(float height);
    static Ref<Camera> MapCamera();
    static Ref<SceneObject> MapCameraRoot();
    static void SetCameraEnable(bool enable);
    static void CreateDebugCamera();
    static void RemoveDebugCamera();

    // The visible ground:

    /// Returns the ground on which the layers show their objects: the render area and a margin, or an area of fixed
    /// size if the camera is low and looks almost horizontally.
    static Rect viewport();
    static Rect GetRenderArea();
    static Rect GetRenderAreaAtPosition(float fov, Vector3 cameraPos);
    static Vector2 GetViewportSize(float widthExtension, float heightExtension);
    static Vector2 CalculateViewportSizeFromHeight(float height);
    static Vector2 GetMapSize();
    static Vector3 ConvertScreenPositionToWorldPosition(Vector2 screenPos);
    /// Returns the ground point under a screen point. Inexact while the camera shakes, because the ray starts at the
    /// camera root, which does not shake.
    static Vector3 GetMapHitPosition(float screenX, float screenY);

    // Picking:

    /// Finds the nearest object on the ray from the camera root through `worldPosition`. Returns that object if it or
    /// one of its parents has a `T`, else null.
    template <class T>
    static Ref<SceneObject> Raycast(Vector3 worldPosition) {
        const Ref<SceneObject> hit = NearestHit(worldPosition);
        return hit && hit->GetComponentAbove<T>() ? hit : nullptr;
    }
    /// Tests all objects on the ray from the camera root through `worldPosition`. True if one of these objects or of
    /// their active descendants has a `T`.
    template <class T>
    static bool RaycastAll(Vector3 worldPosition) {
        return std::ranges::any_of(AllHits(worldPosition), [](Ref<SceneObject> hit) {
            return static_cast<bool>(hit->GetComponentBelow<T>(Among::Active));
        });
    }
    /// Returns the nearest object on the ray from the camera root through `worldPos`. Sends a click to the
    /// `EventTriggerListener` of that object, or of its nearest parent that has one.
    static Ref<SceneObject> MapOnTap(Vector3 worldPos);

    // Layers. Their names are constants of `MapDef`.

    /// In the order in which they are updated.
    static std::span<const std::unique_ptr<MapLayer>> Layers();
    /// Returns the layer with that name, or null if there is none or it is not a `T`.
    template <class T = MapLayer>
    static T* GetMapLayer(std::string_view layerName) {
        return dynamic_cast<T*>(FindLayer(layerName));
    }
    static void SetLayerVisible(std::string_view mapLayerName, bool visible);
    static bool IsLayerVisible(std::string_view mapLayerName);
    /// The LOD of the whole map. Logs an error if no map is loaded.
    static int CurrentLod();
    /// Returns the layer's LOD, or the integer part of the zoom if the layer's `GetCurrentLOD` returns -1.
    static int GetMapLayerCurrentLOD(std::string_view layerName);
    static int GetLODFromCameraHeight(float cameraHeight);
    static bool disableLODFlicker();
    static void SetDisableLODFlicker(bool disable);
    /// Hides the trees and bushes under a unit until `OnHideNPC`.
    static void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    static void OnHideNPC(int64_t npcID);
    /// True if a circle on the ground touches an obstacle or leaves the map.
    static bool IsIntersectWithObstacle(float centerX, float centerZ, float radius);
    /// Shows or hides the obstacles of the tiles in view and the global obstacles.
    static void ShowObstacles(bool visible);
    static void ReplacePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);

    // Events of the loaded map. Unloading the map removes their listeners. Without a map, these functions log an error
    // and return a list that is never invoked. Only `PopupDebugUIEvent` does not depend on the map.

    static CallbackList<float>& ZoomChangeEvent();
    /// Arguments: the map's new LOD and the camera's height.
    static CallbackList<int, float>& MapLODChangeEvent();
    static CallbackList<const std::string&, int>& MapLayerLODChangeEvent();
    static CallbackList<MapLayerData&, int, Ref<SceneObject>>& MapObjectLoadEvent();

    static CallbackList<>& PopupDebugUIEvent();
    static void InvokePopupDebugUIEvent() { PopupDebugUIEvent().Invoke(); }

    // Fixed-point numbers in thousandths:

    static int F2I(float v);
    static float I2F(int v);
    static int I2I(int v) { return v / 1000; }

private:
    /// Returns the map that `MapMgr` has loaded. Returns null if there is none, or if another class has replaced it by
    /// its own map.
    static Map* LoadedMap();
    static void InitMapNode();
    static MapLayer* FindLayer(std::string_view layerName);
    static Ref<SceneObject> NearestHit(Vector3 worldPosition);
    static std::vector<Ref<SceneObject>> AllHits(Vector3 worldPosition);
};

}  // namespace Qelt::Map
