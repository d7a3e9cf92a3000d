#pragma once

#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// The ground at a screen point. Near the horizon a pixel spans miles, so there, and above it, this is what a finger
/// can hold: the point at the greatest distance, which is not on the ground.
Vector3 GroundInReach(Vector2 screenPoint);
/// How the camera must move for the ground at one screen point to come to the other.
Vector3 StepAgainst(Vector2 from, Vector2 to);

/// On the camera root: keeps what the camera looks at on the map, and the nearer to its middle the higher it is.
class MapCameraBorderClampByCurve final : public Component {
public:
    struct Range {
        Vector3 min;
        Vector3 max;
    };

    void Init(float minCameraHeight, float maxCameraHeight, float mapRadius);
    /// The range of a camera at that position's height, or at the nearest that is allowed. Only `clampBorder` narrows
    /// it.
    Range GetCameraMoveRange(Vector3 newCameraPos, bool clampBorder) const;
    /// A camera that would leave the allowed heights is moved back along its line of sight.
    Vector3 ClampPosition(Vector3 newCameraPos, bool clampBorder) const;

private:
    /// From the camera's height to how far its range lies inside the map.
    Curve inset_;
};

/// A round wall about the map's centre, which a low camera cannot pass.
class MapCameraBorderCollisionCheck {
public:
    static Vector3 CheckCollision(Vector3 lastCameraPos, Vector3 newCameraPos, float cameraColliderRadius,
                                  float borderRadius, float borderHeight);
};

class MapCameraClipPlaneUpdate {
public:
    /// Puts the far plane that far behind the farthest ground in view. It stays while the camera sees the sky.
    static void UpdateClipPlane(float farClipOffset);
};

}  // namespace Qelt::Map
