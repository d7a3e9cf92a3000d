#pragma once

#include "engine/scene/SceneObject.h"

/// Prevents accidental clicks: a second click in the same frame, and the second tap of a double tap if the clicked
/// object is no longer there. The second tap would hit another object.
class LastClick {
public:
    /// Called before each click. Returns false if the click must be ignored, because there was another click in the
    /// same frame.
    static bool AcceptClick(Ref<SceneObject> clicked, Vector2 position);
    /// Returns true if a touch at `position` must be ignored, because it is probably the second tap of a double tap and
    /// the clicked object is no longer there.
    static bool BlocksTouchAt(Vector2 position);
};
