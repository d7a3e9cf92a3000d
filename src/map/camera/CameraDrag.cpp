#include "map/camera/CameraDrag.h"

#include "engine/loop/Time.h"
#include "foundation/geometry/Bezier.h"
#include "map/camera/CameraLimits.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Easing.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {

namespace {

constexpr float kMaxSwipeSeconds = 0.2f;
/// A finger that has not moved for this time is at rest. Lifting a resting finger does not start a glide.
constexpr float kRestSeconds = 0.05f;
constexpr float kInertiaSeconds = 0.8f;
constexpr float kEndingSeconds = 1.5f;
/// After a flick, the camera starts to glide at this fraction of the drag's speed.
constexpr float kAirDrag = 0.3f;
/// The second stage of the glide begins when the speed has fallen to this fraction of the initial glide speed.
constexpr float kEndingShare = 0.05f;

}  // namespace

CameraDrag::CameraDrag() : CameraAction(Order::Drag) { moveAxis = ownAxis = CameraMoveAxis::Horizontal; }

void CameraDrag::TurnOn(bool on) {
    on_ = on;
    if (!on) OnFinish();
}

float CameraDrag::BezierCurve(float c0, float c1, float c2, float c3, float t) {
    return Bezier::BezierCurve({c0}, {c1}, {c2}, {c3}, t).x;
}

void CameraDrag::Update(Vector3) {
    step_ = {};
    const std::vector<ITouch*> touches = TouchManager::TouchesForCamera();
    if (touches.size() == 2) OnFinish();
    if (touches.size() != 1 || !on_) return;

    switch (const ITouch& touch = *touches.front(); touch.state) {
        case TouchState::Touch: OnFinish(); break;
        case TouchState::Touching: OnTouching(touch); break;
        case TouchState::Release: OnRelease(); break;
    }
}

void CameraDrag::OnTouching(const ITouch& touch) {
    const double now = Time::GameSeconds();
    if (!enabled() || state_ != CameraState::Dragging) {
        followedTo_ = touch.lastPosition();
        lastHeldTime_ = now - Time::Delta();
        lastStepTime_ = now;
        glideVelocity_ = {};
    }
    state_ = CameraState::Dragging;
    Enable();
    const double lastFrameTime = std::exchange(lastHeldTime_, now);
    if (Distance(touch.position(), followedTo_) <= ITouch::kMinMovement) return;
    step_ = StepAgainst(std::exchange(followedTo_, touch.position()), touch.position());
    // A slow finger moves the camera only every few frames, so its step takes longer than one frame.
    const bool isSlow = Distance(touch.position(), touch.lastPosition()) <= ITouch::kMinMovement;
    const Vector3 moved = isSlow ? step_ : StepAgainst(touch.lastPosition(), touch.position());
    const auto seconds = static_cast<float>(now - (isSlow ? lastStepTime_ : lastFrameTime));
    glideVelocity_ = seconds > 0 ? moved / seconds * kAirDrag : Vector3::Zero();
    lastStepTime_ = now;
}

void CameraDrag::OnRelease() {
    const bool glides = enabled() && glideVelocity_ != Vector3::Zero() &&
                        lastHeldTime_ - lastStepTime_ <= kRestSeconds &&
                        Time::GameSeconds() - lastHeldTime_ <= kMaxSwipeSeconds;
    if (!glides) return OnFinish();
    glideSeconds_ = 0;
    state_ = CameraState::MovingByInertia;
}

Vector3 CameraDrag::GetTargetPosition() {
    if (state_ != CameraState::Dragging) step_ = glideVelocity_ * (GlideShare() * Time::Delta());
    return MapCameraMgr::updatedCameraPosition() + step_;
}

float CameraDrag::GlideShare() {
    glideSeconds_ += Time::Delta();
    if (state_ == CameraState::SlowMovement) {
        if (glideSeconds_ >= kEndingSeconds) Finish();
        return Utils::EaseOutQuad(kEndingShare, 0, ShareOf(glideSeconds_, kEndingSeconds));
    }
    const float slowing = BezierCurve(0, 0.59f, 0.63f, 1, ShareOf(glideSeconds_, kInertiaSeconds));
    if (glideSeconds_ >= kInertiaSeconds) {
        glideSeconds_ = 0;
        state_ = CameraState::SlowMovement;
    }
    return Maths::Lerp(1, kEndingShare, slowing);
}

void CameraDrag::OnFinish() {
    state_ = CameraState::Dragging;
    Finish();
}

}  // namespace Qelt::Map
