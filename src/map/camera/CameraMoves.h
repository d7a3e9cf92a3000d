#pragma once

#include "map/camera/CameraZooms.h"

// Camera moves that are started by function calls. Targets are positions of the camera root. If another action stops a
// move, the callback of that move is not called.
namespace Qelt::Map {

/// True if the heights differ and `zoomDuration` is not 0.
bool NeedZoomCamera(Vector3 start, Vector3 target, float zoomDuration);
/// Returns the end of the slide for a camera that first slides horizontally and then zooms to `end`.
Vector3 CalculateMoveEndPos(Vector3 end, Vector3 cameraDirection, float startY);
/// Returns the end of the zoom for a camera that first zooms from `start` and then slides horizontally.
Vector3 CalculateZoomEndPos(Vector3 start, Vector3 cameraDirection, float endY);

/// A straight movement in game time that begins and ends slowly.
struct CameraSlide {
    Vector3 from;
    Vector3 to;
    float duration = 0;
    float elapsed = 0;

    Vector3 Advance();
    bool IsOver() const { return !(elapsed < duration); }
};

class CameraMoveToTargetInstantly final : public CameraAction {
public:
    CameraMoveToTargetInstantly() : CameraAction(Order::MoveToTargetInstantly, Source::Code) {}

    /// Moves the camera in the next update. Does nothing if this was already called since the last update.
    void MoveTo(Vector3 targetPos, Callback<> onCameraReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onArrival_(); }

private:
    Vector3 target_;
    Callback<> onArrival_;
};

/// Slides the camera horizontally, then zooms along the line of sight to the target position.
class CameraMoveToTarget final : public ZoomActionBase {
public:
    CameraMoveToTarget() : ZoomActionBase(Order::MoveToTarget, Source::Code) {}

    /// If `zoomDuration` is 0, slides straight to the target.
    void StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration, Callback<> onCameraReachTarget,
                     bool clampBorder, bool forceMoving);

    Vector3 GetTargetPosition() override;
    void OnFinish() override;
    void OnInterrupt() override;

private:
    CameraSlide slide_;
    Vector3 target_;
    float zoomDuration_ = 0;
    bool isZooming_ = false;
    Callback<> onArrival_;
};

/// Zooms to the target's height, then slides to the target.
class CameraMoveToTargetRev final : public ZoomActionBase {
public:
    CameraMoveToTargetRev() : ZoomActionBase(Order::MoveToTargetRev, Source::Code) {}

    /// Does nothing while the action is enabled.
    void StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration, Callback<> onCameraReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onArrival_(); }

private:
    CameraSlide slide_;
    bool isZooming_ = false;
    Callback<> onArrival_;
};

/// Like `CameraMoveToTarget`, but replaces the zoom by a second slide. The end of the second slide is clamped to the
/// map's border.
class CameraMoveStraightToTarget final : public CameraAction {
public:
    CameraMoveStraightToTarget() : CameraAction(Order::MoveToTargetStraight, Source::Code) {}

    /// Does not replace a running move.
    void StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration, Callback<> onCameraReachTarget,
                     bool clampBorder);

    Vector3 GetTargetPosition() override;
    void OnFinish() override;
    void OnInterrupt() override;

private:
    CameraSlide slide_;
    Vector3 target_;
    /// 0 if there is no second part, or if the second part has begun.
    float zoomDuration_ = 0;
    Callback<> onArrival_;
};

/// Follows a point, so that the camera looks at it. At first, the camera moves at a constant speed, and would arrive
/// after `catchDuration` seconds if the point did not move. After the arrival, the camera moves with the point.
class CameraFollowTarget final : public CameraAction {
public:
    CameraFollowTarget() : CameraAction(Order::FollowTarget, Source::Code) {}

    void StartFollow(Vector3 point, float catchDuration, float lookAtHeight);
    /// If `lookAtHeight` is 0, the height does not change.
    void UpdateTarget(Vector3 point, float lookAtHeight);
    void Cancel() { Disable(); }

    void Update(Vector3 cameraPosition) override { current_ = cameraPosition; }
    Vector3 GetTargetPosition() override;

private:
    Vector3 current_;
    Vector3 target_;
    float lookAtHeight_ = 0;
    /// The speed of the camera until it reaches the point, then 0.
    float catchSpeed_ = 0;
};

}  // namespace Qelt::Map
