#pragma once

#include "engine/maths/Quaternion.h"

class SceneObject;

namespace Qelt::Map {

struct Placement {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale = Vector3::One();

    /// Relative to the object's parent.
    void ApplyTo(SceneObject& object) const;
};

struct RotateScaleData {
    Vector3 scale;
    Quaternion rotation;
};

}  // namespace Qelt::Map
