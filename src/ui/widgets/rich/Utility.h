/*
 * Converts points between an object's own coordinates and those of the world by passing them on to
 * the object.
 */
#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::UI {

class Utility {
public:
    static Vector3 TransformPoint2World(const SceneObject& object, Vector3 point) { return object.PointToWorld(point); }
    static Vector3 TransformWorld2Point(const SceneObject& object, Vector3 point) { return object.PointToLocal(point); }
};

}  // namespace Qelt::UI
