#include "map/camera/CameraZooms.h"

#include "engine/loop/Time.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Intersections.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {

namespace {

/// Fingers whose directions differ by more pinch.
constexpr float kWidestPanDegrees = 45;

Vector2 WholePixels(Vector2 point) { return {std::trunc(point.x), std::trunc(point.y)}; }

/// Gathers speed for most of the way, and brakes late.
float AutoZoomEase(float share) {
    constexpr float kTurn = 0.7f;
    return share < kTurn ? share * share / kTurn : kTurn + (1 - kTurn) * std::sqrt((share - kTurn) / (1 - kTurn));
}

}  // namespace

void ZoomActionBase::Reset() {
    cameraPos_ = MapCameraMgr::updatedCameraPosition();
    viewDistance_ = Distance(cameraPos_, Map::Current().viewCenter());
    startDxf_ = GetCurrentCameraDxf();
}

void ZoomActionBase::Init() {
    autoZoom_.reset();
    Reset();
}

float ZoomActionBase::GetCurrentCameraDxf() const { return viewDistance_ * MapCameraMgr::MapCamera()->fieldOfView; }

Vector3 ZoomActionBase::FromScreenToWorldPosition(Vector2 screenPos, float fov) {
    float& cameraFov = MapCameraMgr::MapCamera()->fieldOfView;
    const float own = std::exchange(cameraFov, fov);
    const Vector3 ground = Map::Current().FromScreenToWorldPosition(screenPos);
    cameraFov = own;
    return ground;
}

void ZoomActionBase::TouchZoomed(Vector2 center, float scrollRate) {
    const auto lens = autoZoom_ ? std::nullopt : MapCameraMgr::cameraSetting().GetDistFovByDxf(startDxf_ * scrollRate);
    if (!lens) return;
    viewDistance_ = lens->dist;
    const Vector3 drift =
        FromScreenToWorldPosition(center, lens->fov) - Map::Current().FromScreenToWorldPosition(center);
    SetCameraPosByViewPos(Map::Current().viewCenter() - Vector3{drift.x, 0, drift.z});
}

void ZoomActionBase::SetCameraPosByViewPos(Vector3 viewPos) {
    const Vector3 center = Utils::IsFinite(viewPos) ? viewPos : Map::Current().viewCenter();
    cameraPos_ = center - MapCameraMgr::MapCamera()->Owner().Forward() * viewDistance_;
}

void ZoomActionBase::SetCameraDxfCurve(float dxf, float milliseconds) {
    if (!autoZoom_) autoZoom_ = AutoZoom{Time::RealSeconds(), milliseconds / 1000, GetCurrentCameraDxf(), dxf};
}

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
    const float notch = TouchManager::touchCount() == 1 ? TouchManager::GetTouch(0).scrollDelta.y : 0;
    if (notch == 0) {
        Reset();
        return Finish();
    }
    const float lowest = MapCameraMgr::currentMinimumHeight;
    const float highest = MapCameraMgr::cameraSetting().cameraMaxHeight();
    if (hasHeightLimit && (notch > 0 ? cameraPosition.y <= lowest : cameraPosition.y >= highest)) return;

    Enable();
    const float rise = Maths::InverseLerp(lowest, highest, Map::Current().GetCameraHeight());
    TouchZoomed(WholePixels(TouchManager::GetTouch(0).position()),
                1 - Maths::SmoothStep(0.08f, 0.23f, rise) * Maths::Sign(notch));
}

Vector3 CameraScroll::GetTargetPosition() {
    MapCameraMgr::SetCameraHeightChangeTargetHeight(GetCameraPos().y);
    return GetCameraPos();
}

float CameraZoom::FingerDistance() {
    return Distance(TouchManager::GetTouch(0).position(), TouchManager::GetTouch(1).position());
}

void CameraZoom::OnTouchZoomed(Vector2 center, float scrollRate) {
    Enable();
    TouchZoomed(center, scrollRate);
}

void CameraZoom::InitZooming(float touchDelta) {
    pinching_ = Pinching{touchDelta, touchDelta};
    Reset();
}

bool CameraZoom::Pinch() {
    if (!pinching_) InitZooming(FingerDistance());
    const ITouch& first = TouchManager::GetTouch(0);
    const ITouch& second = TouchManager::GetTouch(1);
    const bool isHeld = first.state == TouchState::Touching || second.state == TouchState::Touching;
    auto& [firstDistance, lastDistance] = *pinching_;
    if (!isHeld || std::abs(lastDistance - FingerDistance()) <= 1 || lastDistance <= 0 || firstDistance <= 0)
        return false;

    OnTouchZoomed(WholePixels((first.position() + second.position()) / 2), firstDistance / lastDistance);
    lastDistance = FingerDistance();
    return true;
}

void CameraZoom::Update(Vector3) {
    if (TouchManager::touchCount() == 2) {
        Pinch();
    } else if (std::exchange(pinching_, std::nullopt)) {
        Finish();
    }
}

void CameraZoomAndPan::UpdateInertiaZooming() {
    TouchZoomed(MapCameraMgr::MapCamera()->PixelSize() / 2, 1);
    target_ = GetCameraPos();
}

void CameraZoomAndPan::Update(Vector3 cameraPosition) {
    target_ = cameraPosition;
    if (TouchManager::touchCount() != 2 || !on) {
        pinching_.reset();
        isPanning_ = false;
        return Finish();
    }
    const ITouch& first = TouchManager::GetTouch(0);
    const ITouch& second = TouchManager::GetTouch(1);
    if (first.state == TouchState::Touch || second.state == TouchState::Touch) return;

    // One finger that rests goes on with what the two have begun. Two that rest have no direction, and so wait to
    // pinch.
    const bool pans =
        first.isMoved() != second.isMoved()
            ? isPanning_
            : Utils::GetAngleBetween(first.history.GetDelta(), second.history.GetDelta()) <= kWidestPanDegrees;
    pans ? OnMove() : OnZoom();
}

void CameraZoomAndPan::OnMove() {
    Enable();
    isPanning_ = true;
    pinching_.reset();
    for (const int finger : {0, 1}) {
        const ITouch& touch = TouchManager::GetTouch(finger);
        target_ += (Map::Current().FromScreenToWorldPosition(touch.lastPosition()) -
                    Map::Current().FromScreenToWorldPosition(touch.position())) /
                   2;
    }
}

void CameraZoomAndPan::OnZoom() {
    const bool spreads = pinching_ && FingerDistance() > pinching_->lastDistance;
    if (hasHeightLimit && spreads && target_.y <= MapCameraMgr::currentMinimumHeight) return Disable();
    if (!Pinch()) return;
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
    MapCameraMgr::MapCameraRoot()->SetEulerAngles({Maths::SmoothStep(startAngle_, endAngle_, share), 0, 0});
    if (share == 1) Finish();
    return Lerp(start_, end_, share);
}

}  // namespace Qelt::Map
