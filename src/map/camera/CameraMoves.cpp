/*
 * Works out camera positions for moves that function calls start. StartMoving prepares the first
 * part of a timed move and enables the action; GetTargetPosition then advances the current part,
 * switches to the next one and calls Finish at the end. The two moves that take `clampBorder`
 * share settings in MapCameraMgr: BeginMove sets them, and EndMove restores them after arrival or
 * interruption. Following has no fixed end and recomputes its target whenever the point is
 * updated.
 */
#include "map/camera/CameraMoves.h"

#include "engine/loop/Time.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

bool NeedZoomCamera(Vector3 start, Vector3 target, float zoomDuration) {
    return zoomDuration != 0 && !Maths::Approximately(target.y, start.y);
}

// Goes from `end` along the view line to the height `startY`, so that a later zoom along this line
// arrives at `end`. With end (0, 100, 0), direction (0, -0.6, 0.8) and startY 400, the factor is
// 300 / -0.6 = -500 and the result is (0, 400, -400). A level view line cannot reach another
// height and would cause a division by zero, so `end` is returned.
Vector3 CalculateMoveEndPos(Vector3 end, Vector3 cameraDirection, float startY) {
    return Maths::Approximately(cameraDirection.y, 0) ? end
                                                      : end + cameraDirection * ((startY - end.y) / cameraDirection.y);
}

Vector3 CalculateZoomEndPos(Vector3 start, Vector3 cameraDirection, float endY) {
    return CalculateMoveEndPos(start, cameraDirection, endY);
}

namespace {

Vector3 LineOfSight() { return MapCameraMgr::MapCamera()->Owner().Forward(); }

/// Returns the first part of a move. If the move needs a zoom, the first part is a horizontal slide. Otherwise, the
/// first part is a slide to the target, and `zoomDuration` is set to 0.
CameraSlide FirstPart(Vector3 target, float moveDuration, float& zoomDuration) {
    const Vector3 start = MapCameraMgr::updatedCameraPosition();
    if (!NeedZoomCamera(start, target, zoomDuration)) zoomDuration = 0;
    // If the camera is already at the target, the duration 0 makes the slide end after its first
    // Advance.
    return {start, zoomDuration == 0 ? target : CalculateMoveEndPos(target, LineOfSight(), start.y),
            start == target ? 0 : moveDuration};
}

void ZoomToHeight(ZoomActionBase& action, float height, float seconds) {
    action.AutoZoomToDxf(MapCameraMgr::cameraSetting().GetCameraDXFFromHeight(height), seconds * 1000);
}

void EnableDragAndPinch() {
    if (!MapCameraMgr::isMovingToTarget) return;
    MapCameraMgr::EnableCameraDrag(true);
    MapCameraMgr::EnableCameraZoom(true);
}

void BeginMove(bool clampBorder) {
    MapCameraMgr::isMovingToTarget = true;
    MapCameraMgr::clampBorder = clampBorder;
}

/// Restores the settings that the move has changed, unless another move is running.
void EndMove() {
    // The action that ends must already be disabled here, or it would find itself enabled and keep
    // its own settings in force. A running straight move keeps the last two settings but not the
    // LOD setting, which it does not use.
    const auto* zooming = MapCameraMgr::GetGlobalAction<CameraMoveToTarget>();
    const auto* straight = MapCameraMgr::GetGlobalAction<CameraMoveStraightToTarget>();
    if (zooming && zooming->enabled()) return;
    MapMgr::SetDisableLODFlicker(false);
    if (straight && straight->enabled()) return;
    MapCameraMgr::isMovingToTarget = false;
    MapCameraMgr::clampBorder = true;
}

}  // namespace

Vector3 CameraSlide::Advance() {
    elapsed += Time::Delta();
    // After 0.5 of 2 seconds, the share is 0.25 and the eased value is about 0.16, so the camera
    // has covered 16 % of the way.
    return Lerp(from, to, Maths::SmoothStep(0, 1, ShareOf(elapsed, duration)));
}

void CameraMoveToTargetInstantly::MoveTo(Vector3 targetPos, Callback<> onCameraReachTarget) {
    if (enabled()) return;
    target_ = targetPos;
    onArrival_ = std::move(onCameraReachTarget);
    Enable();
}

Vector3 CameraMoveToTargetInstantly::GetTargetPosition() {
    MapCameraMgr::cameraSetting().SetCameraFOV(target_.y);
    Finish();
    return target_;
}

void CameraMoveToTarget::StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration,
                                     Callback<> onCameraReachTarget, bool clampBorder, bool forceMoving) {
    // Comes before the check, so even a rejected call during a move switches dragging and zooming
    // on again.
    EnableDragAndPinch();
    if (enabled() && !forceMoving) return;
    BeginMove(clampBorder);
    MapMgr::SetDisableLODFlicker(!clampBorder);
    // Drops the zoom curve of a replaced move. SetCameraDxfCurve would otherwise keep that curve
    // and ignore the new one.
    Init();
    target_ = targetPos;
    zoomDuration_ = zoomDuration;
    slide_ = FirstPart(targetPos, moveDuration, zoomDuration_);
    isZooming_ = false;
    onArrival_ = std::move(onCameraReachTarget);
    Enable();
}

Vector3 CameraMoveToTarget::GetTargetPosition() {
    if (isZooming_) {
        if (UpdateZooming()) Finish();
        // The map's border may have changed the look-at point. Therefore, use the look-at point of the target position.
        SetCameraPosByViewPos(Map::GetViewCenterFromCamera(*MapCameraMgr::MapCamera(), target_));
        return GetCameraPos();
    }
    const Vector3 position = slide_.Advance();
    if (slide_.IsOver()) {
        isZooming_ = zoomDuration_ != 0;
        if (isZooming_)
            ZoomToHeight(*this, target_.y, zoomDuration_);
        else
            Finish();
    }
    return position;
}

void CameraMoveToTarget::OnFinish() {
    // Restores the settings first, so that the callback does not run with those of the finished
    // move.
    EndMove();
    onArrival_();
}

void CameraMoveToTarget::OnInterrupt() {
    ZoomActionBase::OnInterrupt();
    EndMove();
}

void CameraMoveToTargetRev::StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration,
                                        Callback<> onCameraReachTarget) {
    if (enabled()) return;
    // Must come before ZoomToHeight, because the zoom curve starts from the view distance that
    // Reset measures.
    Reset();
    const Vector3 start = MapCameraMgr::updatedCameraPosition();
    isZooming_ = NeedZoomCamera(start, targetPos, zoomDuration);
    if (isZooming_) ZoomToHeight(*this, targetPos.y, zoomDuration);
    // The zoom follows the line of sight, so its end, where the slide must begin, can be computed
    // in advance.
    slide_ = {isZooming_ ? CalculateZoomEndPos(start, LineOfSight(), targetPos.y) : start, targetPos,
              start == targetPos ? 0 : moveDuration};
    onArrival_ = std::move(onCameraReachTarget);
    Enable();
}

Vector3 CameraMoveToTargetRev::GetTargetPosition() {
    if (isZooming_) {
        isZooming_ = !UpdateZooming();
        return GetCameraPos();
    }
    const Vector3 position = slide_.Advance();
    if (slide_.IsOver()) Finish();
    return position;
}

void CameraMoveStraightToTarget::StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration,
                                             Callback<> onCameraReachTarget, bool clampBorder) {
    EnableDragAndPinch();
    if (enabled()) return;
    BeginMove(clampBorder);
    target_ = targetPos;
    zoomDuration_ = zoomDuration;
    slide_ = FirstPart(targetPos, moveDuration, zoomDuration_);
    onArrival_ = std::move(onCameraReachTarget);
    Enable();
}

Vector3 CameraMoveStraightToTarget::GetTargetPosition() {
    const Vector3 position = slide_.Advance();
    if (!slide_.IsOver()) return position;
    if (zoomDuration_ == 0) {
        Finish();
    } else {
        // The second slide starts where the first one ended and lasts as long as the zoom would
        // have. The exchange leaves `zoomDuration_` at 0, so the move finishes when this slide is
        // over.
        slide_ = {slide_.to, MapCameraMgr::ClampPosition(target_, MapCameraMgr::clampBorder),
                  std::exchange(zoomDuration_, 0)};
    }
    return position;
}

void CameraMoveStraightToTarget::OnFinish() {
    EndMove();
    onArrival_();
}

void CameraMoveStraightToTarget::OnInterrupt() { EndMove(); }

void CameraFollowTarget::StartFollow(Vector3 point, float catchDuration, float lookAtHeight) {
    // Must come first, because UpdateTarget does nothing while the action is disabled.
    Enable();
    lookAtHeight_ = lookAtHeight;
    UpdateTarget(point, lookAtHeight);
    // A distance of 600 and a duration of 3 seconds give a speed of 200. Without a positive
    // duration, the speed is 0 and the camera jumps to the target.
    catchSpeed_ = catchDuration > 0 ? Distance(target_, MapCameraMgr::updatedCameraPosition()) / catchDuration : 0;
}

void CameraFollowTarget::UpdateTarget(Vector3 point, float lookAtHeight) {
    if (!enabled()) return;
    if (lookAtHeight != 0) lookAtHeight_ = lookAtHeight;
    target_ = Map::Current().CalculateCameraPositionFromLookAtPosition(point.x, point.z, lookAtHeight_, point.y);
}

Vector3 CameraFollowTarget::GetTargetPosition() {
    const Vector3 position = catchSpeed_ == 0 ? target_ : MoveTowards(current_, target_, catchSpeed_ * Time::Delta());
    if (position == target_) catchSpeed_ = 0;
    return position;
}

}  // namespace Qelt::Map
