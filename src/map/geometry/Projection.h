#pragma once

#include "engine/graphics/Camera.h"

namespace Qelt::Map::Utils {

/// Returns the intersection of the ray's line with a horizontal plane, even if it is behind the ray's origin. Returns
/// zero for a horizontal ray.
Vector3 IntersectGround(const Ray& ray, float planeHeight = 0);
Vector3 FromScreenToWorldPosition(Vector2 screenPos, const Camera& camera, float planeHeight = 0);
/// Returns the ground point at a viewport position. For an orthographic camera, only converts the position to world
/// coordinates, so the result need not be on the ground.
Vector3 FromViewportToWorldPosition(Vector3 viewportPos, const Camera& camera);
/// Returns the longer side of the visible ground, both as the width and as the height.
Vector2 GetViewportSizeFromScreen(const Camera& camera);
/// Uses `fov` as the vertical field of view instead of the camera's own.
Vector3 GetDirectionVectorFromScreenPoint(const Camera& camera, float fov, Vector2 screenPoint);

/// The distance to the ground along the view direction of a camera that is pitched down by `xRot` degrees.
float HeightToViewDistance(float xRot, float height);
float TanOfDegrees(float angle);

}  // namespace Qelt::Map::Utils
