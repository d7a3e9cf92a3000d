#pragma once

#include "engine/ui/pointer/UiHits.h"

/// Beside a camera, it lets the pointer reach the colliders that the camera sees, wherever no graphic is in the way.
/// The object of the nearest collider then gets pointer events as that of a graphic does.
class ColliderPicker : public Component {
public:
    /// The hit through the camera that draws last among those that see something there. Without one its object is
    /// empty.
    static UiHit HitAt(Vector2 screenPoint);
};
