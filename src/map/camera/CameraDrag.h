#pragma once

#include "map/camera/CameraAction.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

/// Keeps the ground under one finger. After a flick the camera glides on: slowing quickly at first, then fading out.
class CameraDrag final : public CameraAction {
public:
    enum class CameraState { Dragging, MovingByInertia, SlowMovement };

    CameraDrag();

    bool on() const { return on_; }
    /// Turning it off also ends a glide.
    void TurnOn(bool on);
    static float BezierCurve(float c0, float c1, float c2, float c3, float t);

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;
    void OnFinish() override;

private:
    void Hold(const ITouch& touch);
    void LetGo();
    /// This frame's share of the glide, from the speed at the release.
    float GlideShare();

    bool on_ = true;
    CameraState state_ = CameraState::Dragging;
    /// The screen point up to which the camera has followed. Jitter about it moves nothing, but a slow drag adds up.
    Vector2 followedTo_;
    Vector3 step_;
    double lastHeldTime_ = 0;
    double lastStepTime_ = 0;
    /// Taken from the drag's last step.
    Vector3 glideVelocity_;
    float glideSeconds_ = 0;
};

}  // namespace Qelt::Map
