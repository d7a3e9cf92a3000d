#pragma once

#include "engine/ui/pointer/UiHits.h"

/// Makes the pointer hit the colliders that the camera on its object sees, wherever no graphic is hit. The object of
/// the nearest collider receives pointer events like a graphic.
class ColliderPicker : public Component {
public:
    /// Returns the nearest collider at the point. If several cameras see a collider there, uses the camera that draws
    /// last. If there is no collider, the object of the hit is null.
    static UiHit HitAt(Vector2 screenPoint);
};
