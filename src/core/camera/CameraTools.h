#pragma once

#include <array>

#include "engine/graphics/Camera.h"
#include "engine/maths/Plane.h"

/// What a camera sees of the world.
class CameraTools {
public:
    /// Bottom left, bottom right, top right, top left and middle of a view.
    using Corners = std::array<Vector3, 5>;

    /// In front of the camera and inside its viewport, at whatever distance.
    static bool IsInCameraView(Vector3 worldPos, const Camera& camera);

    /// Where the view meets a plane. The first ray that misses it sets its entry to zero and ends the work with
    /// false; the entries after it keep their values.
    static bool GetPlaneCorners(const Plane& plane, const Camera& camera, Corners& corners);
    static bool GetPlaneCorners(Vector3 normal, Vector3 planePoint, const Camera& camera, Corners& corners);

    /// Nothing for a ray that runs parallel to the plane, away from it, or starts on it.
    static std::optional<Vector3> GetRayPlaneIntersection(const Plane& plane, const Ray& ray);
    static std::optional<Vector3> GetRayPlaneIntersection(Vector3 normal, Vector3 planePoint, const Ray& ray);
};
