// Functions of `MapMgr` for the camera, the visible ground and picking.

#include "core/camera/CameraView.h"
#include "engine/physics/Collisions.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Projection.h"
#include "map/geometry/Tolerance.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "ui/input/EventTriggerListener.h"

namespace Qelt::Map {
namespace {

// The ray starts at the root and not at the camera, so a shake, which moves only the camera, does
// not shift its origin. The root is dereferenced without a test here, which is why `NearestHit`
// and `AllHits` test it first.
Ray RayFromCameraRoot(Vector3 through) { return Ray::Through(MapMgr::MapCameraRoot()->Position(), through); }

}  // namespace

Ref<Camera> MapMgr::MapCamera() { return MapCameraMgr::MapCamera(); }
Ref<SceneObject> MapMgr::MapCameraRoot() { return MapCameraMgr::MapCameraRoot(); }
float MapMgr::GetCameraFOVAtHeight(float cameraHeight) { return Map::GetCameraFOVAtHeight(cameraHeight); }
Vector2 MapMgr::GetCameraMoveHeightRange() { return Map::GetCameraMoveHeightRange(); }
void MapMgr::SetMinimumCameraHeight(float height) {
    // A height that is NaN or infinite is ignored, and the previous minimum stays in force.
    if (Utils::IsFinite(height)) MapCameraMgr::currentMinimumHeight = height;
}

void MapMgr::SetCameraEnable(bool enable) {
    if (MapCamera()) MapCamera()->SetEnabled(enable);
}

void MapMgr::CreateDebugCamera() {
    // Repeated calls are harmless, because a `CameraView` that is already on the camera's object
    // is reused.
    if (MapCamera()) MapCamera()->Owner().GetOrAddComponent<CameraView>();
}

void MapMgr::RemoveDebugCamera() {
    if (MapCamera()) Destroy(MapCamera()->Owner().GetComponent<CameraView>());
}

// Without a loaded map the result is the origin, which is also a valid position. Callers that must
// tell the two apart have to check `IsLoaded` themselves.
Vector3 MapMgr::GetLookAtPosition() { return IsLoaded() ? LoadedMap()->viewCenter() : Vector3(); }
float MapMgr::GetZoom() { return IsLoaded() ? LoadedMap()->GetZoom() : 0; }
float MapMgr::CalculateCameraZoom(float cameraHeight) {
    return IsLoaded() ? LoadedMap()->CalculateCameraZoom(cameraHeight) : 0;
}
float MapMgr::CalculateCameraHeightFromZoom(float zoom) {
    return IsLoaded() ? LoadedMap()->CalculateCameraHeightFromZoom(zoom) : 0;
}

Vector3 MapMgr::CalculateCameraPositionFromLookAtPosition(const SceneObject& cameraRoot, float posX, float posZ,
                                                          double cameraHeight, float posY) {
    // `posY` is the last parameter but the middle coordinate. For example, the arguments 10, 20,
    // 50, 3 mean a camera height of 50 and a look-at point of (10, 3, 20).
    return Map::CalculateCameraPosition(cameraRoot, {posX, posY, posZ}, cameraHeight);
}

Vector3 MapMgr::CalculateCameraPositionFromLookAtPosition(float posX, float posZ, double cameraHeight, float posY) {
    // Uses the present camera root and needs no loaded map, only a root.
    return MapCameraRoot() ? CalculateCameraPositionFromLookAtPosition(*MapCameraRoot(), posX, posZ, cameraHeight, posY)
                           : Vector3();
}

Vector3 MapMgr::CalculateLookAtPositionFromCameraPose(Vector3 cameraPos) {
    return IsLoaded() ? Map::GetViewCenterFromCamera(*MapCamera(), cameraPos) : Vector3();
}

Rect MapMgr::viewport() { return IsLoaded() ? LoadedMap()->viewport() : Rect(); }
Rect MapMgr::GetRenderArea() { return IsLoaded() ? LoadedMap()->GetViewportRect() : Rect(); }

Rect MapMgr::GetRenderAreaAtPosition(float fov, Vector3 cameraPos) {
    // The field of view and the position come from the caller, so the area can be computed for a
    // pose that the camera does not have yet.
    return IsLoaded() ? Map::GetViewportRect(*MapCamera(), fov, cameraPos) : Rect();
}

Vector2 MapMgr::GetViewportSize(float widthExtension, float heightExtension) {
    return IsLoaded() ? LoadedMap()->GetViewportSize(widthExtension, heightExtension) : Vector2();
}

Vector2 MapMgr::CalculateViewportSizeFromHeight(float height) {
    return IsLoaded() ? LoadedMap()->CalculateViewportSizeFromHeight(height) : Vector2();
}

Vector2 MapMgr::GetMapSize() {
    return IsLoaded() ? Vector2{LoadedMap()->mapWidth(), LoadedMap()->mapHeight()} : Vector2();
}

Vector3 MapMgr::ConvertScreenPositionToWorldPosition(Vector2 screenPos) {
    return IsLoaded() ? LoadedMap()->FromScreenToWorldPosition(screenPos) : Vector3();
}

Vector3 MapMgr::GetMapHitPosition(float screenX, float screenY) {
    if (!MapCamera()) return {};
    // The near clip distance serves as the depth that turns the screen point into a world point
    // for the ray to pass through. The result comes from intersecting the ground and not from a
    // `Collisions` query, so objects standing in the way do not matter.
    return Utils::IntersectGround(
        RayFromCameraRoot(MapCamera()->ScreenToWorld({screenX, screenY, MapCamera()->nearClip})));
}

Ref<SceneObject> MapMgr::NearestHit(Vector3 worldPosition) {
    const std::optional<RayHit> hit =
        MapCameraRoot() ? Collisions::NearestHit(RayFromCameraRoot(worldPosition)) : std::nullopt;
    // Null can mean that nothing was hit or that there is no camera root.
    return hit ? hit->object : nullptr;
}

std::vector<Ref<SceneObject>> MapMgr::AllHits(Vector3 worldPosition) {
    std::vector<Ref<SceneObject>> objects;
    if (!MapCameraRoot()) return objects;
    // The hits keep the order in which `Collisions` returns them, and an object that is reported
    // twice is also listed twice.
    for (const RayHit& hit : Collisions::AllHits(RayFromCameraRoot(worldPosition))) objects.push_back(hit.object);
    return objects;
}

Ref<SceneObject> MapMgr::MapOnTap(Vector3 worldPos) {
    const Ref<SceneObject> hit = NearestHit(worldPos);
    // Only the nearest hit can receive the tap: if it leads to no listener, objects behind it are
    // not tried. The hit object is returned either way, and not the object that holds the
    // listener.
    if (const auto listener = hit ? hit->GetComponentAbove<EventTriggerListener>() : nullptr) listener->WhenClicked({});
    return hit;
}

}  // namespace Qelt::Map
