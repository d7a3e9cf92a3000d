#pragma once

#include "engine/ui/pointer/UiHits.h"

/// Belongs on the object of a camera. If there is no graphic under the pointer, the pointer hits the nearest collider
/// that this camera sees. The collider's object then receives the events of the touch.
class ColliderPicker : public Component {
public:
    /// Returns the nearest collider at the point. If several cameras see a collider there, uses the camera that draws
    /// last. If there is no collider, the object of the hit is null.
    static UiHit HitAt(Vector2 screenPoint);
};
