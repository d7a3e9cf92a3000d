#pragma once

#include "map/camera/CameraZooms.h"

// The actions that take the camera where code asks. Targets are positions of the camera root. A move that an earlier
// action ends does not call back.
namespace Qelt::Map {

/// Whether a move has a leg up or down.
bool NeedZoomCamera(Vector3 start, Vector3 target, float zoomDuration);
// Where the two legs of a move meet: on the line of sight through its end, or through its start, at the other's height.
Vector3 CalculateMoveEndPos(Vector3 end, Vector3 cameraDirection, float startY);
Vector3 CalculateZoomEndPos(Vector3 start, Vector3 cameraDirection, float endY);

/// A straight way with a soft start and end, in game time.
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
    CameraMoveToTargetInstantly() : CameraAction(Order::MoveToTargetInstantly) {}

    /// Moves in the next update; ignored while another move waits for that.
    void MoveTo(Vector3 targetPos, Callback<> onCameraReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onArrival_(); }

private:
    Vector3 target_;
    Callback<> onArrival_;
};

/// Slides the camera at its height until it looks where the target does, then zooms there.
class CameraMoveToTarget final : public ZoomActionBase {
public:
    CameraMoveToTarget() : ZoomActionBase(Order::MoveToTarget) {}

    /// With no time for the zoom it slides straight to the target.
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

/// Zooms the camera to the target's height, then slides it there.
class CameraMoveToTargetRev final : public ZoomActionBase {
public:
    CameraMoveToTargetRev() : ZoomActionBase(Order::MoveToTargetRev) {}

    /// Ignored while such a move is under way.
    void StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration, Callback<> onCameraReachTarget);

    Vector3 GetTargetPosition() override;
    void OnFinish() override { onArrival_(); }

private:
    CameraSlide slide_;
    bool isZooming_ = false;
    Callback<> onArrival_;
};

/// Like `CameraMoveToTarget`, but its second leg is a slide too, to a point within the border.
class CameraMoveStraightToTarget final : public CameraAction {
public:
    CameraMoveStraightToTarget() : CameraAction(Order::MoveToTargetStraight) {}

    /// Ignored while such a move is under way.
    void StartMoving(Vector3 targetPos, float moveDuration, float zoomDuration, Callback<> onCameraReachTarget,
                     bool clampBorder);

    Vector3 GetTargetPosition() override;
    void OnFinish() override;
    void OnInterrupt() override;

private:
    CameraSlide slide_;
    Vector3 target_;
    /// 0 once there is no second leg left.
    float zoomDuration_ = 0;
    Callback<> onArrival_;
};

/// Chases a point at the speed that would have caught it where it first stood, and then sticks to it.
class CameraFollowTarget final : public CameraAction {
public:
    CameraFollowTarget() : CameraAction(Order::FollowTarget) {}

    void StartFollow(Vector3 point, float catchDuration, float lookAtHeight);
    /// A `lookAtHeight` of 0 keeps the present one.
    void UpdateTarget(Vector3 point, float lookAtHeight);
    void Cancel() { Disable(); }

    void Update(Vector3 cameraPosition) override { current_ = cameraPosition; }
    Vector3 GetTargetPosition() override;

private:
    Vector3 current_;
    Vector3 target_;
    float lookAtHeight_ = 0;
    /// 0 once it has caught up.
    float catchSpeed_ = 0;
};

}  // namespace Qelt::Map
