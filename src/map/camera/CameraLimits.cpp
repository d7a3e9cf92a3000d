#include "map/camera/CameraLimits.h"

#include "engine/maths/Plane.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

REGISTER_TYPE(MapCameraBorderClampByCurve);

Vector3 GroundInReach(Vector2 screenPoint) {
    /// The maximum distance from the camera to the returned point, as a multiple of the distance from the camera to the
    /// look-at point. At the camera's normal pitch, all visible ground is nearer.
    constexpr float kReach = 3;
    const Camera& camera = *MapCameraMgr::MapCamera();
    const Ray ray = camera.ScreenRay(screenPoint);
    const float leastFall = std::max(-camera.Owner().Forward().y, Utils::kTolerance) / kReach;
    return ray.PointAt(ray.origin.y / std::max(-ray.direction.y, leastFall));
}

Vector3 StepAgainst(Vector2 from, Vector2 to) {
    const Vector3 step = GroundInReach(from) - GroundInReach(to);
    return {step.x, 0, step.z};
}

void MapCameraBorderClampByCurve::Init(float minCameraHeight, float maxCameraHeight, float mapRadius) {
    inset_ =
        maxCameraHeight > minCameraHeight ? Curve::EaseInOut(minCameraHeight, 0, maxCameraHeight, mapRadius) : Curve();
}

MapCameraBorderClampByCurve::Range MapCameraBorderClampByCurve::GetCameraMoveRange(Vector3 newCameraPos,
                                                                                   bool clampBorder) const {
    const Map& map = Map::Current();
    const MapCameraSetting& setting = MapCameraMgr::cameraSetting();
    const float lowest = MapCameraMgr::currentMinimumHeight;
    const float height =
        setting.IsEmpty() ? newCameraPos.y : Maths::Clamp(newCameraPos.y, lowest, setting.cameraMaxHeight());
    Range range{map.CalculateCameraPositionFromLookAtPosition(0, 0, height),
                map.CalculateCameraPositionFromLookAtPosition(map.mapWidth(), map.mapHeight(), height)};
    if (!clampBorder || inset_.keys.empty()) return range;

    // At the minimum height, extend the range by 400 units at both ends of the z axis. At the maximum height, shift the
    // range by 900 units towards -z instead, because a high camera sees much more ground beyond its look-at point than
    // on the near side.
    const float inset = inset_.Evaluate(height);
    const float rise = Maths::InverseLerp(lowest, setting.cameraMaxHeight(), height);
    range.min += {inset, 0, inset - Maths::Lerp(400, 900, rise)};
    range.max -= {inset, 0, inset + Maths::Lerp(-400, 900, rise)};
    return range;
}

Vector3 MapCameraBorderClampByCurve::ClampPosition(Vector3 newCameraPos, bool clampBorder) const {
    auto [min, max] = GetCameraMoveRange(newCameraPos, clampBorder);
    const Vector3 present = Owner().Position();
    Vector3 position = newCameraPos;
    // Known limitation: this is exact only at a pitch of 45 degrees, the normal pitch of the map's camera. At other
    // pitches, the camera does not move exactly to the allowed height.
    const float cosine = std::cos(Owner().EulerAngles().x * Maths::kDegreesToRadians);
    if (Maths::Approximately(position.y, present.y)) {
        // If a function call has moved the camera outside the range, a drag must not make the camera jump back.
        min = Min(min, present);
        max = Max(max, present);
    } else if (cosine > Utils::kTolerance) {
        position += Owner().Forward() * ((position.y - min.y) / cosine);
    }
    return {Maths::Clamp(position.x, min.x, max.x), position.y, Maths::Clamp(position.z, min.z, max.z)};
}

Vector3 MapCameraBorderCollisionCheck::CheckCollision(Vector3 lastCameraPos, Vector3 newCameraPos,
                                                      float cameraColliderRadius, float borderRadius,
                                                      float borderHeight) {
    const Vector2 center = Map::Current().center().XZ();
    const Vector2 outwards = newCameraPos.XZ() - center;
    const float radius = borderRadius - cameraColliderRadius;
    const float top = borderHeight + cameraColliderRadius;
    if (newCameraPos.y >= top || outwards.Length() < radius) return newCameraPos;

    if (newCameraPos.z > center.y) return lastCameraPos;
    if (!Utils::LE(lastCameraPos.y, newCameraPos.y)) return {newCameraPos.x, top, newCameraPos.z};
    const Vector2 atWall = center + outwards.Normalized() * radius;
    return {atWall.x, newCameraPos.y, atWall.y};
}

void MapCameraClipPlaneUpdate::UpdateClipPlane(float farClipOffset) {
    Camera& camera = *Map::Current().camera();
    const float halfFov = camera.fieldOfView / 2;
    const Vector3 upperEdge = Quaternion::Euler({camera.Owner().EulerAngles().x - halfFov, 0, 0}) * Vector3::Forward();
    if (const std::optional<float> distance = Plane().Raycast({camera.Owner().Position(), upperEdge}))
        camera.farClip = std::cos(halfFov * Maths::kDegreesToRadians) * (*distance + farClipOffset);
}

}  // namespace Qelt::Map
