#pragma once

#include "engine/graphics/Camera.h"

/// Projects screen points onto the ground.
namespace Qelt::Map::Utils {

/// Returns the intersection of the ray's line with a horizontal plane, even if it is behind the ray's origin. Returns
/// zero for a horizontal ray.
Vector3 IntersectGround(const Ray& ray, float planeHeight = 0);
Vector3 FromScreenToWorldPosition(Vector2 screenPos, const Camera& camera, float planeHeight = 0);
/// Returns a point on the ground, or for an orthographic camera the viewport position in the world.
Vector3 FromViewportToWorldPosition(Vector3 viewportPos, const Camera& camera);
/// Returns the size of the visible ground, as a square with the longer side.
Vector2 GetViewportSizeFromScreen(const Camera& camera);
/// Uses `fov` as the vertical field of view instead of the camera's own.
Vector3 GetDirectionVectorFromScreenPoint(const Camera& camera, float fov, Vector2 screenPoint);

/// The distance to the ground along the view direction of a camera that is pitched down by `xRot` degrees.
float HeightToViewDistance(float xRot, float height);
float TanOfDegrees(float angle);

}  // namespace Qelt::Map::Utils
