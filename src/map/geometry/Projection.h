#pragma once

#include "engine/graphics/Camera.h"

/// From the screen to the ground.
namespace Qelt::Map::Utils {

/// Where the ray meets the plane at that height, also behind its origin; zero if it runs level.
Vector3 IntersectGround(const Ray& ray, float planeHeight = 0);
Vector3 FromScreenToWorldPosition(Vector2 screenPos, const Camera& camera, float planeHeight = 0);
/// On the ground, except for an orthographic camera.
Vector3 FromViewportToWorldPosition(Vector3 viewportPos, const Camera& camera);
/// A square as large as the longer side of the ground that the screen covers.
Vector2 GetViewportSizeFromScreen(const Camera& camera);
/// As if the camera had this vertical field of view.
Vector3 GetDirectionVectorFromScreenPoint(const Camera& camera, float fov, Vector2 screenPoint);

/// How far the ground is along the view of a camera that is pitched down by `xRot`.
float HeightToViewDistance(float xRot, float height);
float TanOfDegrees(float angle);

}  // namespace Qelt::Map::Utils
