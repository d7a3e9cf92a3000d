#pragma once

#include "map/camera/CameraAction.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

/// Moves the camera with one finger. After a flick, the camera keeps moving and slows down in two stages.
class CameraDrag final : public CameraAction {
public:
    enum class CameraState { Dragging, MovingByInertia, SlowMovement };

    CameraDrag();

    bool on() const { return on_; }
    /// Turning the action off also stops the movement after a flick.
    void TurnOn(bool on);
    static float BezierCurve(float c0, float c1, float c2, float c3, float t);

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;
    void OnFinish() override;

private:
    void OnTouching(const ITouch& touch);
    void OnRelease();
    /// Advances the time of the glide after a flick. Returns the present speed as a fraction of the initial glide
    /// speed.
    float GlideShare();

    bool on_ = true;
    CameraState state_ = CameraState::Dragging;
    /// The screen point of the finger at the last camera step. The camera moves again when the finger is far enough
    /// from this point. So jitter is ignored, but a slow drag is not.
    Vector2 followedTo_;
    Vector3 step_;
    double lastHeldTime_ = 0;
    double lastStepTime_ = 0;
    /// The camera's velocity when it starts to glide: the velocity of the drag's last step, reduced by the air drag.
    Vector3 glideVelocity_;
    float glideSeconds_ = 0;
};

}  // namespace Qelt::Map
