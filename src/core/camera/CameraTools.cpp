/*
 * Relates screen and world without keeping state: one test projects a world point into the
 * viewport, the other functions cast rays from the screen onto a plane. The overloads that take a
 * normal and a point build a `Plane` and forward to the others.
 */
#include "core/camera/CameraTools.h"

namespace {

// Viewport coordinates run from 0 to 1. The entries are indexed in step with `Corners`, so length
// and order must match.
constexpr Vector2 kViewportPoints[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}, {0.5f, 0.5f}};

}  // namespace

bool CameraTools::IsInCameraView(Vector3 worldPos, const Camera& camera) {
    const Vector3 point = camera.WorldToViewport(worldPos);
    // The test of `z` is needed because a point behind the camera can also project to `x` and `y`
    // between 0 and 1.
    return point.z > 0 && point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1;
}

bool CameraTools::GetPlaneCorners(const Plane& plane, const Camera& camera, Corners& corners) {
    for (size_t i = 0; i < corners.size(); ++i) {
        const std::optional<Vector3> corner = GetRayPlaneIntersection(plane, camera.ViewportRay(kViewportPoints[i]));
        corners[i] = corner.value_or(Vector3::Zero());
        if (!corner) return false;
    }
    return true;
}

bool CameraTools::GetPlaneCorners(Vector3 normal, Vector3 planePoint, const Camera& camera, Corners& corners) {
    return GetPlaneCorners(Plane::Through(planePoint, normal), camera, corners);
}

std::optional<Vector3> CameraTools::GetRayPlaneIntersection(const Plane& plane, const Ray& ray) {
    // A missing hit becomes 0 and so fails the same test as a ray that starts on the plane.
    const float distance = plane.Raycast(ray).value_or(0);
    return distance > 0 ? std::optional(ray.PointAt(distance)) : std::nullopt;
}

std::optional<Vector3> CameraTools::GetRayPlaneIntersection(Vector3 normal, Vector3 planePoint, const Ray& ray) {
    return GetRayPlaneIntersection(Plane::Through(planePoint, normal), ray);
}
