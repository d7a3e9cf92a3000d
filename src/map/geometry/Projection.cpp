/*
 * Maps screen and viewport positions to rays, and rays to points on a horizontal plane. The ground
 * functions end in IntersectGround, so its zero result for horizontal rays also reaches their
 * callers.
 */
#include "map/geometry/Projection.h"

#include "engine/scene/SceneObject.h"

namespace Qelt::Map::Utils {

Vector3 IntersectGround(const Ray& ray, float planeHeight) {
    if (Maths::Approximately(ray.direction.y, 0)) return Vector3::Zero();
    // From height 10 with direction.y = -0.5, the plane at 0 is reached at 20 times the direction.
    return ray.PointAt((planeHeight - ray.origin.y) / ray.direction.y);
}

Vector3 FromScreenToWorldPosition(Vector2 screenPos, const Camera& camera, float planeHeight) {
    return IntersectGround(camera.ScreenRay(screenPos), planeHeight);
}

Vector3 FromViewportToWorldPosition(Vector3 viewportPos, const Camera& camera) {
    if (camera.orthographic) return camera.ViewportToWorld(viewportPos);
    return IntersectGround(camera.ViewportRay(viewportPos.XY()));
}

Vector2 GetViewportSizeFromScreen(const Camera& camera) {
    const Vector2 pixels = camera.PixelSize();
    // Starting at a real corner keeps the world origin out of the box.
    Bounds ground{FromScreenToWorldPosition({0, 0}, camera), {}};
    for (const Vector2 corner : {pixels, Vector2{pixels.x, 0}, Vector2{0, pixels.y}}) {
        ground.Include(FromScreenToWorldPosition(corner, camera));
    }
    return Vector2::One() * std::max(ground.size.x, ground.size.z);
}

Vector3 GetDirectionVectorFromScreenPoint(const Camera& camera, float fov, Vector2 screenPoint) {
    // Maps the viewport's 0..1 to -1..1 and scales it to the view's half height at depth 1. With a
    // field of view of 90 degrees, the middle of the top edge gives (0, 1, 1), 45 degrees upwards.
    const Vector2 aside = (camera.ScreenToViewport(screenPoint) * 2 - Vector2::One()) * TanOfDegrees(fov / 2);
    return camera.Owner().Rotation() * Vector3{aside.x * camera.Aspect(), aside.y, 1}.Normalized();
}

// A height of 10 at a pitch of 30 degrees gives 20. The result grows without limit as the pitch
// nears 0.
float HeightToViewDistance(float xRot, float height) { return height / std::sin(xRot * Maths::kDegreesToRadians); }

float TanOfDegrees(float angle) { return std::tan(angle * Maths::kDegreesToRadians); }

}  // namespace Qelt::Map::Utils
