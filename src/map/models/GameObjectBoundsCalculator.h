#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Rect.h"
#include "engine/scene/SceneObject.h"

/// Computes the bounds of an object and its active children from their mesh colliders. If there are no mesh colliders,
/// uses the renderers.
namespace Qelt::Map::GameObjectBoundsCalculator {

/// With `resetTransform`, ignores the object's own position, rotation and scale.
Bounds CalculateBounds(Ref<SceneObject> obj, bool resetTransform);
Rect CalculateRect(Ref<SceneObject> obj, bool resetTransform);

}  // namespace Qelt::Map::GameObjectBoundsCalculator
