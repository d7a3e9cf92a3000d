/*
 * Groups a position, a rotation and a scale into one value.
 */
#pragma once

#include "engine/maths/Quaternion.h"

namespace Wn3 {

struct TransformInfo {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale;
};

}  // namespace Wn3
