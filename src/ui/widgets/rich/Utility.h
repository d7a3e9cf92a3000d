#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::UI {

/// Converts between an object's local space and world space.
class Utility {
public:
    static Vector3 TransformPoint2World(const SceneObject& object, Vector3 point) { return object.PointToWorld(point); }
    static Vector3 TransformWorld2Point(const SceneObject& object, Vector3 point) { return object.PointToLocal(point); }
};

}  // namespace Qelt::UI
