#pragma once

#include "engine/graphics/Camera.h"
#include "engine/object/CallbackList.h"
#include "map/layers/MapLayer.h"

namespace Qelt::Map {

class Map;
struct PlivetData;

/// The interface to the world map. A host loads the map and moves it with the camera:
///
///     MapMgr::Init();
///     MapMgr::LoadMap("Assets/Res/Map/MapData/mapData.bytes", 0, 0);
///     MapCameraMgr::SetCameraPositionChangingListener([](Vector3 lookAt, float cameraHeight, float zoom) {
///         MapMgr::SetLookAtPosition(lookAt.x, lookAt.z, cameraHeight);
///         MapMgr::SetZoom(zoom);
///     });
///
/// and then calls in each frame:
///
///     InputMgr::Update();
///     MapMgr::LateUpdate();
///
/// Without a map, commands do nothing and queries return zeros. Positions on the ground are x and z.
class MapMgr {
public:
    /// Makes the root, with the camera and a node for each layer. It outlasts maps and scenes.
    static void Init();
    static void CreateMapRootObject();
    /// Unloads the map and destroys the root.
    static void DeInit();
    static Ref<SceneObject> MapRoot();
    static void SetActive(bool v);

    /// Loads a map in place of the present one, looking at that point, or at the map's corner if that is no number. A
    /// file that cannot be read is logged and leaves no map.
    static bool LoadMap(const std::string& baseMapDataName, float initX, float initY);
    static bool LoadMap(const PlivetData& model, float initX, float initY);
    /// Not to be called from inside the map's own events.
    static void UnloadMap();
    static bool IsLoaded();

    /// All of a frame's work is in `LateUpdate`.
    static void Update() {}
    static void LateUpdate();

    // The camera.
    /// Places the camera's root, too.
    static void SetLookAtPosition(float posX, float posY, float cameraHeight);
    static Vector3 GetLookAtPosition();
    /// A zoom that hardly differs from the present one is ignored.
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

    // What it sees.
    /// The ground on which the layers show their objects: a little more than the render area.
    static Rect viewport();
    static Rect GetRenderArea();
    static Rect GetRenderAreaAtPosition(float fov, Vector3 cameraPos);
    static Vector2 GetViewportSize(float widthExtension, float heightExtension);
    static Vector2 CalculateViewportSizeFromHeight(float height);
    static Vector2 GetMapSize();
    static Vector3 ConvertScreenPositionToWorldPosition(Vector2 screenPos);
    /// The ground at a screen point as seen from the camera's root, which does not shake.
    static Vector3 GetMapHitPosition(float screenX, float screenY);

    // Picking.
    /// The nearest object on the ray from the camera's root through that point, if it or one above it has a `T`.
    template <class T>
    static Ref<SceneObject> Raycast(Vector3 worldPosition) {
        const Ref<SceneObject> hit = NearestHit(worldPosition);
        return hit && hit->GetComponentAbove<T>() ? hit : nullptr;
    }
    /// Whether any object on the ray from the camera's root through that point, or one below it, has a `T`.
    template <class T>
    static bool RaycastAll(Vector3 worldPosition) {
        return std::ranges::any_of(AllHits(worldPosition), [](Ref<SceneObject> hit) {
            return static_cast<bool>(hit->GetComponentBelow<T>(Among::Active));
        });
    }
    /// Clicks the listener on or above the nearest object on the ray from the camera's root through that point, and
    /// gives that object.
    static Ref<SceneObject> MapOnTap(Vector3 worldPos);

    // Layers, by the names of `MapDef`.
    /// In the order in which they are updated.
    static std::span<const std::unique_ptr<MapLayer>> Layers();
    /// The layer of that name; null unless it is a `T`.
    template <class T = MapLayer>
    static T* GetMapLayer(std::string_view layerName) {
        return dynamic_cast<T*>(FindLayer(layerName));
    }
    static void SetLayerVisible(std::string_view mapLayerName, bool visible);
    static bool IsLayerVisible(std::string_view mapLayerName);
    /// The LOD layer's LOD. Asking without a map is logged.
    static int CurrentLod();
    /// The whole part of the zoom for a layer that has no LOD of its own.
    static int GetMapLayerCurrentLOD(std::string_view layerName);
    static int GetLODFromCameraHeight(float cameraHeight);
    static bool disableLODFlicker();
    static void SetDisableLODFlicker(bool disable);
    /// Trees and bushes give way to a unit until it is hidden.
    static void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    static void OnHideNPC(int64_t npcID);
    /// Whether a circle on the ground touches an obstacle or leaves the map.
    static bool IsIntersectWithObstacle(float centerX, float centerZ, float radius);
    /// Shows or hides the obstacles of the tiles that are in view now, and those of the whole map.
    static void ShowObstacles(bool visible);
    static void ReplacePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);

    // The events of the loaded map, whose listeners end with it. Asking without a map is logged, and gives a list that
    // is never raised.
    static CallbackList<float>& ZoomChangeEvent();
    /// Raised with the LOD layer's new LOD and the camera's height.
    static CallbackList<int, float>& MapLODChangeEvent();
    static CallbackList<const std::string&, int>& MapLayerLODChangeEvent();
    static CallbackList<MapLayerData&, int, Ref<SceneObject>>& MapObjectLoadEvent();

    static CallbackList<>& PopupDebugUIEvent();
    static void InvokePopupDebugUIEvent() { PopupDebugUIEvent().Invoke(); }

    // To and from thousandths.
    static int F2I(float v);
    static float I2F(int v);
    static int I2I(int v) { return v / 1000; }

private:
    /// Null if there is none, or if a map was made without `MapMgr` since.
    static Map* LoadedMap();
    static void InitMapNode();
    static MapLayer* FindLayer(std::string_view layerName);
    static Ref<SceneObject> NearestHit(Vector3 worldPosition);
    static std::vector<Ref<SceneObject>> AllHits(Vector3 worldPosition);
};

}  // namespace Qelt::Map
