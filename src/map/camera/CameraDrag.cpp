#include "map/camera/CameraDrag.h"

#include "engine/loop/Time.h"
#include "foundation/geometry/Bezier.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Easing.h"
#include "map/kernel/Map.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {

namespace {

constexpr float kLongestSwipeSeconds = 0.2f;
constexpr float kInertiaSeconds = 0.8f;
constexpr float kEndingSeconds = 1.5f;
/// The glide begins with this share of the finger's speed, and its ending with this share of that.
constexpr float kAirDrag = 0.3f;
constexpr float kEndingShare = 0.05f;

/// How the camera must move for the ground at one screen point to come to the other.
Vector3 StepAgainst(Vector2 from, Vector2 to) {
    const Vector3 step = Map::Current().FromScreenToWorldPosition(from) - Map::Current().FromScreenToWorldPosition(to);
    return {step.x, 0, step.z};
}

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
    if (TouchManager::touchCount() == 2) OnFinish();
    if (TouchManager::touchCount() != 1 || !on_) return;

    const ITouch& touch = TouchManager::GetTouch(0);
    switch (touch.state) {
        case TouchState::Touch:
            OnFinish();
            canDrag_ = !touch.debugUIBlockDrag;
            break;
        case TouchState::Touching: canDrag_ ? Hold(touch) : OnFinish(); break;
        case TouchState::Release: LetGo(); break;
    }
}

void CameraDrag::Hold(const ITouch& touch) {
    const bool beginsNow = path_.current() == Vector2::Zero();
    if (beginsNow) followedTo_ = touch.lastPosition();
    path_.AddPoint(touch.position());
    lastHeldTime_ = Time::GameSeconds();
    state_ = CameraState::Dragging;
    Enable();
    if (Distance(touch.position(), followedTo_) > ITouch::kLeastStep)
        step_ = StepAgainst(std::exchange(followedTo_, touch.position()), touch.position());
}

void CameraDrag::LetGo() {
    const auto seconds = static_cast<float>(Time::GameSeconds() - lastHeldTime_);
    const bool isJitter = path_.GetDelta().Length() <= ITouch::kLeastStep;
    if (seconds <= 0 || seconds > kLongestSwipeSeconds || isJitter) return OnFinish();
    glideVelocity_ = StepAgainst(path_.previous(), path_.current()) / seconds * kAirDrag;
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
    path_.Clear();
    state_ = CameraState::Dragging;
    Finish();
}

}  // namespace Qelt::Map
