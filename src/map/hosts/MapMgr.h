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
/// If no map is loaded, functions that need a map do nothing, or return null, zero or false. In `LoadMap` and
/// `SetLookAtPosition`, the parameters `initY` and `posY` are the world's z.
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

    /// Unloads the present map and loads another. The camera looks at the given point, or at (0, 0) if the point is not
    /// finite. Returns false and logs an error if the map cannot be loaded.
    static bool LoadMap(const std::string& baseMapDataName, float initX, float initY);
    static bool LoadMap(const PlivetData& model, float initX, float initY);
    /// Must not be called by a listener of the map's events.
    static void UnloadMap();
    static bool IsLoaded();

    /// Does nothing. Call `LateUpdate` instead.
    static void Update() {}
    static void LateUpdate();

    /// Also moves the camera, so that it looks at the point from `cameraHeight`.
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

    /// Returns the ground on which the layers show their objects. This is the render area and a margin, or an area of
    /// fixed size if the camera is low and has a small pitch.
    static Rect viewport();
    static Rect GetRenderArea();
    static Rect GetRenderAreaAtPosition(float fov, Vector3 cameraPos);
    static Vector2 GetViewportSize(float widthExtension, float heightExtension);
    static Vector2 CalculateViewportSizeFromHeight(float height);
    static Vector2 GetMapSize();
    static Vector3 ConvertScreenPositionToWorldPosition(Vector2 screenPos);
    /// Returns the ground point under a screen point. The result is inexact while the camera shakes, because the ray
    /// starts at the camera root, which does not shake.
    static Vector3 GetMapHitPosition(float screenX, float screenY);

    /// Finds the nearest object with a collider on the ray from the camera root through `worldPosition`. Returns that
    /// object if it or one of its ancestors has a `T`, else null.
    template <class T>
    static Ref<SceneObject> Raycast(Vector3 worldPosition) {
        const Ref<SceneObject> hit = NearestHit(worldPosition);
        return hit && hit->GetComponentAbove<T>() ? hit : nullptr;
    }
    /// True if an object with a collider on the ray from the camera root through `worldPosition` has a `T`, or if one
    /// of the object's active descendants has a `T`.
    template <class T>
    static bool RaycastAll(Vector3 worldPosition) {
        return std::ranges::any_of(AllHits(worldPosition), [](Ref<SceneObject> hit) {
            return static_cast<bool>(hit->GetComponentBelow<T>(Among::Active));
        });
    }
    /// Returns the nearest object with a collider on the ray from the camera root through `worldPos`, or null. Sends a
    /// click to the `EventTriggerListener` of that object, or of its nearest ancestor that has one.
    static Ref<SceneObject> MapOnTap(Vector3 worldPos);

    // Layers. Their names are constants of `MapDef`.

    /// Returns the layers in the order in which they are updated.
    static std::span<const std::unique_ptr<MapLayer>> Layers();
    /// Returns null if there is no layer with that name, or if the layer is not a `T`.
    template <class T = MapLayer>
    static T* GetMapLayer(std::string_view layerName) {
        return dynamic_cast<T*>(FindLayer(layerName));
    }
    static void SetLayerVisible(std::string_view mapLayerName, bool visible);
    static bool IsLayerVisible(std::string_view mapLayerName);
    /// Returns the LOD of the whole map. If no map is loaded, logs an error and returns 0.
    static int CurrentLod();
    /// Returns the layer's LOD. If the layer's `GetCurrentLOD` returns -1, returns the integer part of the zoom
    /// instead.
    static int GetMapLayerCurrentLOD(std::string_view layerName);
    static int GetLODFromCameraHeight(float cameraHeight);
    static bool disableLODFlicker();
    static void SetDisableLODFlicker(bool disable);
    /// Hides the trees and other decorations under a unit until `OnHideNPC` is called.
    static void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    static void OnHideNPC(int64_t npcID);
    /// True if the circle touches an obstacle or is not completely inside the playable area.
    static bool IsIntersectWithObstacle(float centerX, float centerZ, float radius);
    /// Shows the obstacles of the tiles in view and the global obstacles, or hides all obstacles.
    static void ShowObstacles(bool visible);
    static void ReplacePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);

    // Events of the loaded map. Unloading the map removes their listeners. If no map is loaded, these functions log an
    // error and return a list that is never invoked. `PopupDebugUIEvent` does not depend on the map.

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
    /// Returns the map that `MapMgr` has loaded. Returns null if there is no such map, or if another class has loaded
    /// its own map since.
    static Map* LoadedMap();
    static void InitMapNode();
    static MapLayer* FindLayer(std::string_view layerName);
    static Ref<SceneObject> NearestHit(Vector3 worldPosition);
    static std::vector<Ref<SceneObject>> AllHits(Vector3 worldPosition);
};

}  // namespace Qelt::Map
