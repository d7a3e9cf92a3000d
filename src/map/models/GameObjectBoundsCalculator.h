#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Rect.h"
#include "engine/scene/SceneObject.h"

/// Computes the bounds of an object with its active parts: those of their mesh colliders if there are any, else those
/// of their renderers.
namespace Qelt::Map::GameObjectBoundsCalculator {

/// With `resetTransform`, ignores the object's own position, rotation and scale.
Bounds CalculateBounds(Ref<SceneObject> obj, bool resetTransform);
Rect CalculateRect(Ref<SceneObject> obj, bool resetTransform);

}  // namespace Qelt::Map::GameObjectBoundsCalculator
