#pragma once

#include "engine/maths/Quaternion.h"

class SceneObject;

namespace Qelt::Map {

struct Placement {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale = Vector3::One();

    /// Sets the object's position, rotation and scale relative to its parent.
    void ApplyTo(SceneObject& object) const;
};

struct RotateScaleData {
    Vector3 scale;
    Quaternion rotation;
};

}  // namespace Qelt::Map
