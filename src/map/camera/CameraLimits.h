#pragma once

#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Returns the ground at a screen point. Near and above the horizon, where one pixel covers a huge distance, returns a
/// point in the air at a maximum distance instead.
Vector3 GroundInReach(Vector2 screenPoint);
/// Returns the horizontal camera movement that moves the ground at screen point `from` to screen point `to`.
Vector3 StepAgainst(Vector2 from, Vector2 to);

/// A component of the camera root that keeps the look-at point on the map or near its border. The allowed range becomes
/// smaller as the camera rises.
class MapCameraBorderClampByCurve final : public Component {
public:
    struct Range {
        Vector3 min;
        Vector3 max;
    };

    void Init(float minCameraHeight, float maxCameraHeight, float mapRadius);
    /// Returns the allowed range for a camera at the height of `newCameraPos`. The height is first clamped to the
    /// allowed heights. Without `clampBorder`, the camera can look at the whole map.
    Range GetCameraMoveRange(Vector3 newCameraPos, bool clampBorder) const;
    /// Clamps the position to the range. If the height changes and is not allowed, first moves the camera along its
    /// view direction, towards the allowed height.
    Vector3 ClampPosition(Vector3 newCameraPos, bool clampBorder) const;

private:
    /// Maps the camera's height to the distance between the range and the map's border.
    Curve inset_;
};

/// Keeps a low camera inside a circular wall around the map's centre. A camera above the wall can cross the wall.
class MapCameraBorderCollisionCheck {
public:
    static Vector3 CheckCollision(Vector3 lastCameraPos, Vector3 newCameraPos, float cameraColliderRadius,
                                  float borderRadius, float borderHeight);
};

class MapCameraClipPlaneUpdate {
public:
    /// Sets the far plane to the most distant visible ground plus `farClipOffset`. Does nothing if the horizon is
    /// visible.
    static void UpdateClipPlane(float farClipOffset);
};

}  // namespace Qelt::Map
