#pragma once

#include <array>

#include "engine/graphics/Camera.h"
#include "engine/maths/Plane.h"

/// Calculates which part of the world a camera sees.
class CameraTools {
public:
    /// The points of a plane, such as the ground, that appear at the corners and in the middle of the screen. The order
    /// is bottom left, bottom right, top right, top left, middle.
    using Corners = std::array<Vector3, 5>;

    /// True if the point is in front of the camera and inside its viewport, at any distance.
    static bool IsInCameraView(Vector3 worldPos, const Camera& camera);

    /// Calculates all `corners` and returns true. If the plane is not visible at a corner, sets this corner to zero,
    /// leaves the later corners unchanged and returns false.
    static bool GetPlaneCorners(const Plane& plane, const Camera& camera, Corners& corners);
    static bool GetPlaneCorners(Vector3 normal, Vector3 planePoint, const Camera& camera, Corners& corners);

    /// Returns nothing if the ray is parallel to the plane, points away from it or starts on it.
    static std::optional<Vector3> GetRayPlaneIntersection(const Plane& plane, const Ray& ray);
    static std::optional<Vector3> GetRayPlaneIntersection(Vector3 normal, Vector3 planePoint, const Ray& ray);
};
