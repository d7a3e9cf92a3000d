#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Rect.h"
#include "engine/scene/SceneObject.h"

/// Measures an object with its active parts: by their mesh colliders if they have any, else by their renderers.
namespace Qelt::Map::GameObjectBoundsCalculator {

/// With `resetTransform`, as if it stood at the origin, unturned and unscaled.
Bounds CalculateBounds(Ref<SceneObject> obj, bool resetTransform);
Rect CalculateRect(Ref<SceneObject> obj, bool resetTransform);

}  // namespace Qelt::Map::GameObjectBoundsCalculator
