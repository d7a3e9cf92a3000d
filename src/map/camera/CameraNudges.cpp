/*
 * Corrects a proposed camera position. An action receives the proposal in Update and returns its
 * own version from GetTargetPosition, except for the shake, which returns an offset. The height
 * change also raises MapCameraMgr::currentMinimumHeight, which the zoom actions use as their lower
 * limit. Both the height change and the collision check hold back while a function call moves the
 * camera.
 */
#include "map/camera/CameraNudges.h"

#include <array>

#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Input.h"
#include "engine/scene/Layers.h"
#include "map/camera/MapCameraMgr.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

namespace {

constexpr float kColliderRadius = 20;

constexpr float kMaxCheckHeight = 100;
// The largest rise in one update on a sloped surface.
constexpr float kMaxClimb = 10;
// The order matters: MeasureSlope uses the first direction that finds a slope, so the axes take
// precedence over the diagonals.
constexpr Vector3 kTriggerDirections[] = {{0, 0, 1},  {0, 0, -1}, {-1, 0, 0},  {1, 0, 0},
                                          {-1, 0, 1}, {1, 0, 1},  {-1, 0, -1}, {1, 0, -1}};
constexpr float kKeyStep = 500;

int CameraColliderMask() { return 1 << Layers::NumberOf("camera_collider").value(); }

Vector3 ViewCenterFrom(Vector3 cameraPosition) {
    return Map::GetViewCenterFromCamera(*MapCameraMgr::MapCamera(), cameraPosition);
}

}  // namespace

void CameraHeightChange::StartMoving(Vector3 center, float startDistance, float highestCameraHeight,
                                     float xzDistanceAndHeightRatio, float cameraRisingSpeed) {
    center_ = center.XZ();
    startDistance_ = startDistance;
    highest_ = highestCameraHeight;
    heightPerDistance_ = xzDistanceAndHeightRatio;
    risingSpeed_ = cameraRisingSpeed;
    // Update stores the position even while the action is disabled, so the climb starts from the
    // camera's latest height.
    targetHeight_ = position_.y;
    Enable();
}

void CameraHeightChange::Update(Vector3 cameraPosition) {
    position_ = cameraPosition;
    if (!enabled() || position_ == MapCameraMgr::MapCameraRoot()->Position()) return;
    // While a function call moves the camera, do not raise it further.
    if (MapCameraMgr::isCommanded()) return SetTargetHeight(position_.y);
    const float next = Distance(ViewCenterFrom(position_).XZ(), center_);
    const float now = Distance(Map::Current().viewCenter().XZ(), center_);
    // Only movement away from the centre counts, and moving back does not lower the target. With a
    // start distance of 100 and a ratio of 0.5, a step from 120 to 140 adds 10. A step from 90 to
    // 110 also adds 10, because the part before the start distance is included.
    if (next >= startDistance_ && next > now) targetHeight_ += (next - now) * heightPerDistance_;
}

Vector3 CameraHeightChange::GetTargetPosition() {
    const float top = std::min(targetHeight_, highest_);
    // Rises at a limited speed and never goes below the proposed height. From 200 towards 260 at
    // speed 100, an update of 0.1 seconds reaches 210.
    const float height = std::max(position_.y, Maths::MoveTowards(position_.y, top, risingSpeed_ * Time::Delta()));
    if (height >= highest_) Finish();
    MapCameraMgr::currentMinimumHeight = std::min(height, highest_);
    if (height == position_.y) return position_;
    const Vector3 center = ViewCenterFrom(position_);
    // Keeps the same look-at point, so that rising does not shift the view.
    return Map::Current().CalculateCameraPositionFromLookAtPosition(center.x, center.z, height);
}

void CameraCollisionResolve::Update(Vector3 cameraPosition) {
    const Vector3 root = MapCameraMgr::MapCameraRoot()->Position();
    const Vector3 move = cameraPosition - root;
    proposal_ = cameraPosition;
    const bool isOutOfReach = cameraPosition.y > kMaxCheckHeight || MapCameraMgr::isCommanded();
    if (isOutOfReach) isTouching_ = false;
    if (isOutOfReach || move == Vector3::Zero()) return Disable();
    // While the camera touches a collider, a move that goes down is rejected completely, including
    // its horizontal part.
    if (move.y < 0 && isTouching_) {
        proposal_ = root;
        return Enable();
    }

    std::array<Ref<Collider>, 1> touched;
    isTouching_ = Collisions::TouchingSphere(cameraPosition, kColliderRadius, touched, CameraColliderMask()) > 0;
    if (!isTouching_) {
        slope_ = 0;
        return;
    }
    MeasureSlope(cameraPosition);
    Enable();
    // Climbs in proportion to the horizontal movement. For a movement of 12, a slope of 0.5 raises
    // the camera by 6, but a slope of 2 raises it by 10 instead of 24.
    if (slope_ > 0) proposal_.y = root.y + std::min(slope_ * move.XZ().Length(), kMaxClimb);
    // At a vertical surface the camera goes straight up by the length of the move, without any
    // horizontal movement.
    if (slope_ < 0) proposal_ = root + Vector3::Up() * move.Length();
}

void CameraCollisionResolve::MeasureSlope(Vector3 cameraPosition) {
    Vector3 from = cameraPosition;
    // Searches from half a radius below the camera, but not from below the minimum camera height.
    from.y = std::max(from.y - kColliderRadius / 2, MapCameraMgr::cameraSetting().cameraMinHeight());
    for (const Vector3 direction : kTriggerDirections) {
        const float slope = Trigger{direction}.GetColliderSlope(from, CameraColliderMask());
        if (slope == 0) continue;
        slope_ = slope;
        return;
    }
}

float CameraCollisionResolve::Trigger::GetColliderSlope(Vector3 position, int layerMask) const {
    const auto hit = Collisions::FirstHitBetween(position, position + direction.Normalized() * length, layerMask);
    if (!hit || hit->normal.XZ() == Vector2::Zero()) return 0;
    const float upwards = std::abs(hit->normal.y);
    // The slope is rise per horizontal distance: a normal of (0.6, 0.8, 0) gives 0.75. The
    // tolerance keeps a vertical surface from causing a division by almost zero.
    return upwards < Maths::kVectorTolerance ? -1 : hit->normal.XZ().Length() / upwards;
}

void CameraKeyboardMovement::Update(Vector3 cameraPosition) {
    const float side = Input::WentDown(Key::D) ? 1.0f : Input::WentDown(Key::A) ? -1.0f : 0.0f;
    proposal_ = cameraPosition + Vector3::Right() * (side * kKeyStep);
    if (side == 0)
        Disable();
    else
        Enable();
}

void CameraShake::StartShaking(float duration, float range, float speed) {
    secondsLeft_ = duration;
    range_ = range;
    speed_ = speed;
    offset_ = {};
    // Needs the new `range_`, so it must come after the assignment above.
    targetOffset_ = GetOffset();
    hasReturned_ = false;
    Enable();
}

Vector3 CameraShake::GetOffset() const {
    const float angle = Random::Range(0.0f, 2 * Maths::kPi);
    return Vector3{std::cos(angle), 0, std::sin(angle)} * range_;
}

void CameraShake::Update(Vector3) {
    if (!enabled()) return;
    // Disable the action only in the frame after `offset_` has returned to 0. Otherwise the camera would keep its
    // previous offset.
    if (hasReturned_) return Disable();
    secondsLeft_ -= Time::Delta();
    // From now on the target is the root itself, so the shake outlasts its duration by the time
    // that the way back takes.
    if (secondsLeft_ <= 0) targetOffset_ = {};
    offset_ = MoveTowards(offset_, targetOffset_, speed_ * Time::Delta());
    if (offset_ != targetOffset_) return;
    hasReturned_ = secondsLeft_ <= 0;
    targetOffset_ = GetOffset();
}

}  // namespace Qelt::Map
