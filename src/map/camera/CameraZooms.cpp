/*
 * Turns wheel, pinch and timed zooms into camera positions. The zoom value, called dxf here, is
 * the view distance times the field of view; the camera settings translate it back into a distance
 * and a field of view, and the position follows by stepping back from the view centre along the
 * line of sight. Reset records the starting values, so it must run before a gesture or a curve
 * uses them. Touch zooms are ignored while a timed curve runs.
 */
#include "map/camera/CameraZooms.h"

#include "engine/loop/Time.h"
#include "map/camera/CameraLimits.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Intersections.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {

namespace {

/// The maximum angle between the movements of two fingers that pan the camera.
constexpr float kMaxPanDegrees = 45;

Vector2 WholePixels(Vector2 point) { return {std::trunc(point.x), std::trunc(point.y)}; }

/// An easing curve: accelerates for 70 % of the time and then slows down.
float AutoZoomEase(float share) {
    // Both branches give 0.7 at the turn, so there is no jump. A share of 0.35 gives 0.175, and a
    // share of 0.775 gives 0.7 + 0.3 * 0.5 = 0.85.
    constexpr float kTurn = 0.7f;
    return share < kTurn ? share * share / kTurn : kTurn + (1 - kTurn) * std::sqrt((share - kTurn) / (1 - kTurn));
}

}  // namespace

void ZoomActionBase::Reset() {
    cameraPos_ = MapCameraMgr::updatedCameraPosition();
    viewDistance_ = Distance(cameraPos_, Map::Current().viewCenter());
    // Must come last, because it is computed from the new `viewDistance_`.
    startDxf_ = GetCurrentCameraDxf();
}

void ZoomActionBase::Init() {
    autoZoom_.reset();
    Reset();
}

float ZoomActionBase::GetCurrentCameraDxf() const { return viewDistance_ * MapCameraMgr::MapCamera()->fieldOfView; }

Vector3 ZoomActionBase::FromScreenToWorldPosition(Vector2 screenPos, float fov) {
    float& cameraFov = MapCameraMgr::MapCamera()->fieldOfView;
    // GroundInReach takes no field of view, so the camera's own value is replaced for this one
    // query and then restored.
    const float own = std::exchange(cameraFov, fov);
    const Vector3 ground = GroundInReach(screenPos);
    cameraFov = own;
    return ground;
}

void ZoomActionBase::TouchZoomed(Vector2 center, float scrollRate) {
    // `scrollRate` is relative to the start of the gesture, not to the previous step. A rate below
    // 1 zooms in.
    const auto lens = autoZoom_ ? std::nullopt : MapCameraMgr::cameraSetting().GetDistFovByDxf(startDxf_ * scrollRate);
    if (!lens) return;
    viewDistance_ = lens->dist;
    // Measures how far the new field of view alone would shift the ground under `center`. The view
    // centre then moves by the opposite amount, without changing its height.
    const Vector3 drift = FromScreenToWorldPosition(center, lens->fov) - GroundInReach(center);
    SetCameraPosByViewPos(Map::Current().viewCenter() - Vector3{drift.x, 0, drift.z});
}

void ZoomActionBase::SetCameraPosByViewPos(Vector3 viewPos) {
    // A view centre that is not finite would spoil the camera position, so the current one is used
    // instead.
    const Vector3 center = Utils::IsFinite(viewPos) ? viewPos : Map::Current().viewCenter();
    cameraPos_ = center - MapCameraMgr::MapCamera()->Owner().Forward() * viewDistance_;
}

void ZoomActionBase::SetCameraDxfCurve(float dxf, float milliseconds) {
    // A running curve is kept and the new request is dropped. The curve is timed in real seconds,
    // unlike CameraSlide, which uses game time.
    if (!autoZoom_) autoZoom_ = AutoZoom{Time::RealSeconds(), milliseconds / 1000, GetCurrentCameraDxf(), dxf};
}

// Returns true once, in the update in which the curve ends, and false if there is no curve. The
// last step uses `to` itself, so that rounding in the easing cannot miss the target.
bool ZoomActionBase::UpdateZooming() {
    if (!autoZoom_) return false;
    const float share = ShareOf(static_cast<float>(Time::RealSeconds() - autoZoom_->startTime), autoZoom_->seconds);
    const float dxf = share < 1 ? Maths::Mix(autoZoom_->from, autoZoom_->to, AutoZoomEase(share)) : autoZoom_->to;
    if (const auto lens = MapCameraMgr::cameraSetting().GetDistFovByDxf(dxf)) viewDistance_ = lens->dist;
    SetCameraPosByViewPos(Map::Current().viewCenter());
    if (share == 1) autoZoom_.reset();
    return share == 1;
}

void CameraScroll::Update(Vector3 cameraPosition) {
    const std::vector<ITouch*> touches = TouchManager::TouchesForCamera();
    const float notch = touches.size() == 1 ? touches.front()->scrollDelta.y : 0;
    if (notch == 0) {
        // Takes new starting values while the wheel rests, so that the next notch zooms from the
        // current view.
        Reset();
        return Finish();
    }
    const float lowest = MapCameraMgr::currentMinimumHeight;
    const float highest = MapCameraMgr::cameraSetting().cameraMaxHeight();
    if (hasHeightLimit && (notch > 0 ? cameraPosition.y <= lowest : cameraPosition.y >= highest)) return;

    Enable();
    const float rise = Maths::InverseLerp(lowest, highest, Map::Current().GetCameraHeight());
    // The step grows with the camera's height, from 0.08 at the lowest to 0.23 at the highest
    // point. Scrolling in therefore gives a rate of 0.92 at the bottom and 0.77 at the top;
    // scrolling out gives 1.08 and 1.23.
    TouchZoomed(WholePixels(touches.front()->position()),
                1 - Maths::SmoothStep(0.08f, 0.23f, rise) * Maths::Sign(notch));
}

Vector3 CameraScroll::GetTargetPosition() {
    MapCameraMgr::SetCameraHeightChangeTargetHeight(GetCameraPos().y);
    return GetCameraPos();
}

std::optional<CameraZoom::Fingers> CameraZoom::TwoFingers() {
    const std::vector<ITouch*> touches = TouchManager::TouchesForCamera();
    return touches.size() == 2 ? std::optional(Fingers{*touches[0], *touches[1]}) : std::nullopt;
}

void CameraZoom::OnTouchZoomed(Vector2 center, float scrollRate) {
    Enable();
    TouchZoomed(center, scrollRate);
}

void CameraZoom::InitZooming(float touchDelta) {
    pinching_ = Pinching{touchDelta, touchDelta};
    Reset();
}

bool CameraZoom::Pinch(const Fingers& fingers) {
    if (!pinching_) InitZooming(fingers.Apart());
    const auto& [first, second] = fingers;
    const bool isHeld = first.state == TouchState::Touching || second.state == TouchState::Touching;
    auto& [firstDistance, lastDistance] = *pinching_;
    // Changes of up to one pixel are ignored without updating `lastDistance`, so slow movements
    // add up until they count. The checks for 0 protect the division below.
    if (!isHeld || std::abs(lastDistance - fingers.Apart()) <= 1 || lastDistance <= 0 || firstDistance <= 0)
        return false;

    // The first distance belongs to the same moment as `startDxf_`, so the rate covers the whole
    // pinch. A first distance of 100 and a last distance of 200 give 0.5, half of the initial dxf.
    OnTouchZoomed(WholePixels((first.position() + second.position()) / 2), firstDistance / lastDistance);
    lastDistance = fingers.Apart();
    return true;
}

void CameraZoom::Update(Vector3) {
    if (const std::optional<Fingers> fingers = TwoFingers()) {
        Pinch(*fingers);
    } else if (std::exchange(pinching_, std::nullopt)) {
        // The exchange clears the pinch, so Finish is called once when the two fingers are gone,
        // not in each idle update.
        Finish();
    }
}

void CameraZoom::OnInterrupt() {
    ZoomActionBase::OnInterrupt();
    pinching_.reset();
}

void CameraZoomAndPan::UpdateInertiaZooming() {
    TouchZoomed(MapCameraMgr::MapCamera()->PixelSize() / 2, 1);
    target_ = GetCameraPos();
}

void CameraZoomAndPan::Update(Vector3 cameraPosition) {
    target_ = cameraPosition;
    const std::optional<Fingers> fingers = TwoFingers();
    if (!fingers || !on) {
        pinching_.reset();
        isPanning_ = false;
        return Finish();
    }
    const auto& [first, second] = *fingers;
    if (first.state == TouchState::Touch || second.state == TouchState::Touch) return;

    // If only one finger moves, continue to pan or to zoom. If both fingers rest or move slowly, `GetAngleBetween`
    // returns 90 degrees, which selects the zoom.
    const bool pans =
        first.isMoved() != second.isMoved()
            ? isPanning_
            : Utils::GetAngleBetween(first.history.GetDelta(), second.history.GetDelta()) <= kMaxPanDegrees;
    if (pans)
        OnMove(*fingers);
    else
        OnZoom(*fingers);
}

void CameraZoomAndPan::OnMove(const Fingers& fingers) {
    Enable();
    isPanning_ = true;
    // Makes the next zoom start a new pinch, with starting values taken after the pan.
    pinching_.reset();
    // Uses the mean of both fingers: if one moves the ground by 10 and the other rests, the camera
    // moves by 5.
    target_ += (StepAgainst(fingers.first.lastPosition(), fingers.first.position()) +
                StepAgainst(fingers.second.lastPosition(), fingers.second.position())) /
               2;
}

void CameraZoomAndPan::OnZoom(const Fingers& fingers) {
    const bool spreads = pinching_ && fingers.Apart() > pinching_->lastDistance;
    // Spreading the fingers zooms in, which is not allowed at the minimum height. Pinching them
    // together still works there.
    if (hasHeightLimit && spreads && target_.y <= MapCameraMgr::currentMinimumHeight) return Disable();
    // If the pinch is not accepted, `target_` stays at the position that Update received.
    if (!Pinch(fingers)) return;
    target_ = GetCameraPos();
    isPanning_ = false;
}

Vector3 CameraZoomAndPan::GetTargetPosition() {
    if (target_.y > MapCameraMgr::currentMinimumHeight) MapCameraMgr::SetCameraHeightChangeTargetHeight(target_.y);
    return target_;
}

void CameraCurveZoom::StartZooming(float zDistance, float targetHeight, float targetAngle, float duration,
                                   Callback<> onReachTarget) {
    if (enabled()) return;
    start_ = MapCameraMgr::updatedCameraPosition();
    end_ = {start_.x, targetHeight, start_.z + zDistance};
    startAngle_ = MapCameraMgr::MapCameraRoot()->EulerAngles().x;
    endAngle_ = targetAngle;
    duration_ = duration;
    elapsed_ = 0;
    onReachTarget_ = std::move(onReachTarget);
    Enable();
}

Vector3 CameraCurveZoom::GetTargetPosition() {
    elapsed_ += Time::Delta();
    const float share = ShareOf(elapsed_, duration_);
    // The angle is eased while the position moves evenly. At a quarter of the time, the camera has
    // covered 25 % of the way, but a turn from 60 to 40 degrees has only reached about 56.9.
    MapCameraMgr::MapCameraRoot()->SetEulerAngles({Maths::SmoothStep(startAngle_, endAngle_, share), 0, 0});
    if (share == 1) Finish();
    return Lerp(start_, end_, share);
}

void CameraCurveZoom::OnInterrupt() {
    // An interrupted zoom still ends with the final angle. The root is checked because it may no
    // longer exist.
    if (const Ref<SceneObject> root = MapCameraMgr::MapCameraRoot()) root->SetEulerAngles({endAngle_, 0, 0});
}

}  // namespace Qelt::Map
