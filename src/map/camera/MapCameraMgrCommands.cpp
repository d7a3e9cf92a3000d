// The functions of `MapCameraMgr` that start, change and stop camera actions.

#include "map/camera/CameraDrag.h"
#include "map/camera/CameraMoves.h"
#include "map/camera/CameraNudges.h"
#include "map/camera/CameraZooms.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

namespace {

// Gives null while there is no current map, so the move, curve zoom and follow commands built on
// it then do nothing. Switches such as EnableCameraDrag call GetGlobalAction directly and do not
// depend on a current map.
template <class Action>
Action* FindAction() {
    return Map::currentMap() ? MapCameraMgr::GetGlobalAction<Action>() : nullptr;
}

// Turns the zoom into a camera height, then finds the position from which a camera at that height
// looks at (x, z). It uses Map::Current(), so a caller must first know that a map exists, either
// from currentMap() or from a non-null result of FindAction.
Vector3 PositionToLookAt(float x, float z, float zoom) {
    const Map& map = Map::Current();
    return map.CalculateCameraPositionFromLookAtPosition(x, z, map.CalculateCameraHeightFromZoom(zoom));
}

}  // namespace

void MapCameraMgr::EnableCameraDrag(bool enable) {
    if (auto* drag = GetGlobalAction<CameraDrag>()) drag->TurnOn(enable);
}

void MapCameraMgr::EnableCameraZoom(bool enable) {
    if (auto* pinch = GetGlobalAction<CameraZoomAndPan>()) pinch->on = enable;
}

// CameraScroll and CameraZoomAndPan hold a flag each. They are tested separately, so the lack of
// one action does not keep the other from getting the new value.
void MapCameraMgr::SetScrollHeightLimit(bool hasLimit) {
    if (auto* wheel = GetGlobalAction<CameraScroll>()) wheel->hasHeightLimit = hasLimit;
    if (auto* pinch = GetGlobalAction<CameraZoomAndPan>()) pinch->hasHeightLimit = hasLimit;
}

// The flag is stored on the action that the overloads of MoveCameraToTarget share. It is not an
// argument of a single move.
void MapCameraMgr::BlockOtherActionsWhenCameraMoveToTarget(bool block) {
    if (auto* move = GetGlobalAction<CameraMoveToTarget>()) move->blockOtherActions = block;
}

// If there is no map or no such action, the call ends here and onCameraReachTarget is not invoked,
// so a caller must not rely on the callback alone to continue.
void MapCameraMgr::MoveCameraToTargetInstantly(Vector3 targetPos, Arrival onCameraReachTarget) {
    if (auto* move = FindAction<CameraMoveToTargetInstantly>()) move->MoveTo(targetPos, onCameraReachTarget);
}

// The other overloads end in this one. Here targetPos is the position of the camera itself,
// whereas the overloads with two coordinates take the point on the ground to look at and convert
// it with PositionToLookAt.
void MapCameraMgr::MoveCameraToTarget(Vector3 targetPos, float moveDuration, float zoomDuration,
                                      Arrival onCameraReachTarget, bool forceMoving, bool clampToBorder) {
    // StartMoving takes clampToBorder before forceMoving, the reverse of this function's own
    // order. Both are bool, so the compiler would not notice a swap.
    if (auto* move = FindAction<CameraMoveToTarget>())
        move->StartMoving(targetPos, moveDuration, zoomDuration, onCameraReachTarget, clampToBorder, forceMoving);
}

void MapCameraMgr::MoveCameraToTarget(float lookAtPosX, float lookAtPosZ, float zoom, float moveDuration,
                                      float zoomDuration, Arrival onCameraReachTarget, bool forceMoving,
                                      bool clampToBorder) {
    // PositionToLookAt runs while the arguments are evaluated, before the called overload can look
    // for a map, so the test has to be made here as well.
    if (!Map::currentMap()) return;
    MoveCameraToTarget(PositionToLookAt(lookAtPosX, lookAtPosZ, zoom), moveDuration, zoomDuration, onCameraReachTarget,
                       forceMoving, clampToBorder);
}

void MapCameraMgr::MoveCameraToTarget(float lookAtPosX, float lookAtPosZ, std::string_view cameraSettingName,
                                      float moveDuration, float zoomDuration, Arrival onCameraReachTarget,
                                      bool forceMoving, bool clampToBorder) {
    // Only a move to "city_edit" resets currentMinimumHeight to the minimum of the settings. Other
    // names leave it unchanged.
    if (cameraSettingName == "city_edit") currentMinimumHeight = cameraSetting().cameraMinHeight();
    MoveCameraToTarget(lookAtPosX, lookAtPosZ, GetCameraZoom(cameraSettingName), moveDuration, zoomDuration,
                       onCameraReachTarget, forceMoving, clampToBorder);
}

// Moves the camera sideways at its present zoom: the zoom is derived from the current height and
// passed on with a zoom duration of 0.
void MapCameraMgr::MoveCameraToTarget(float x, float z, float duration, Arrival onCameraReachTarget, bool forceMoving,
                                      bool clampToBorder) {
    // Map::Current() on the next line needs a map, so this test cannot be left to the overload
    // called below.
    if (!Map::currentMap()) return;
    const float zoom = Map::Current().CalculateCameraZoom(updatedCameraPosition().y);
    MoveCameraToTarget(x, z, zoom, duration, /*zoomDuration=*/0, onCameraReachTarget, forceMoving, clampToBorder);
}

void MapCameraMgr::MoveCameraStraightToTarget(float lookAtX, float lookAtZ, std::string_view cameraSettingName,
                                              float moveDuration, float zoomDuration, Arrival onCameraReachTarget,
                                              bool clampToBorder) {
    if (auto* move = FindAction<CameraMoveStraightToTarget>()) {
        // A non-null move implies a current map, which PositionToLookAt requires.
        move->StartMoving(PositionToLookAt(lookAtX, lookAtZ, GetCameraZoom(cameraSettingName)), moveDuration,
                          zoomDuration, onCameraReachTarget, clampToBorder);
    }
}

// Unlike MoveCameraToTarget, this move offers neither forcing nor clamping to the border.
void MapCameraMgr::MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, float zoom, float moveDuration,
                                         float zoomDuration, Arrival onCameraReachTarget) {
    if (auto* move = FindAction<CameraMoveToTargetRev>())
        move->StartMoving(PositionToLookAt(lookAtPosX, lookAtPosZ, zoom), moveDuration, zoomDuration,
                          onCameraReachTarget);
}

void MapCameraMgr::MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, std::string_view cameraSettingName,
                                         float moveDuration, float zoomDuration, Arrival onCameraReachTarget) {
    MoveCameraToTargetRev(lookAtPosX, lookAtPosZ, GetCameraZoom(cameraSettingName), moveDuration, zoomDuration,
                          onCameraReachTarget);
}

// An infinite or NaN targetAngle turns the call into a no-op, and onReachTarget is then not
// invoked from here.
void MapCameraMgr::StartCurveZoom(float zDistance, float targetHeight, float targetAngle, float duration,
                                  Arrival onReachTarget) {
    if (auto* zoom = FindAction<CameraCurveZoom>(); zoom && Utils::IsFinite(targetAngle))
        zoom->StartZooming(zDistance, targetHeight, targetAngle, duration, onReachTarget);
}

// Follows a point on the ground, with y = 0, and passes the camera's present height as
// lookAtHeight.
void MapCameraMgr::StartFollowTarget(float x, float z, float catchDuration) {
    StartFollowTarget(x, 0, z, catchDuration, updatedCameraPosition().y);
}

void MapCameraMgr::StartFollowTarget(float x, float y, float z, float catchDuration, float lookAtHeight) {
    if (auto* follow = FindAction<CameraFollowTarget>()) follow->StartFollow({x, y, z}, catchDuration, lookAtHeight);
}

// Hands a new position to the action that StartFollowTarget uses, without a new catch duration.
void MapCameraMgr::UpdateFollowTarget(float x, float y, float z, float lookAtHeight) {
    if (auto* follow = FindAction<CameraFollowTarget>()) follow->UpdateTarget({x, y, z}, lookAtHeight);
}

// Does not ask for a current map, so following can still be cancelled when there is none.
void MapCameraMgr::StopFollowTarget() {
    if (auto* follow = GetGlobalAction<CameraFollowTarget>()) follow->Cancel();
}

bool MapCameraMgr::IsFollowing() {
    const auto* follow = GetGlobalAction<CameraFollowTarget>();
    return follow && follow->enabled();
}

void MapCameraMgr::EnableChangeCameraHeight(Vector3 targetCenter, float startDistance, float highestCameraHeight,
                                            float xzDistanceAndHeightRatio, float cameraRisingSpeed) {
    if (auto* rise = GetGlobalAction<CameraHeightChange>())
        rise->StartMoving(targetCenter, startDistance, highestCameraHeight, xzDistanceAndHeightRatio,
                          cameraRisingSpeed);
}

void MapCameraMgr::DisableChangeCameraHeight() {
    if (auto* rise = GetGlobalAction<CameraHeightChange>()) rise->StopMoving();
}

void MapCameraMgr::SetCameraHeightChangeTargetHeight(float height) {
    if (auto* rise = GetGlobalAction<CameraHeightChange>()) rise->SetTargetHeight(height);
}

// The shake is looked up with GetLocalAction, unlike the other actions here. A single infinite or
// NaN argument drops the whole request.
void MapCameraMgr::Shake(float duration, float range, float speed) {
    if (auto* shake = GetLocalAction<CameraShake>(); shake && Utils::AreFinite(duration, range, speed))
        shake->StartShaking(duration, range, speed);
}

}  // namespace Qelt::Map
