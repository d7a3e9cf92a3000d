#pragma once

#include "engine/scene/SceneObject.h"

/// Prevents accidental clicks: a second click in the same frame, and the second tap of a double tap if the clicked
/// object is no longer there. This tap would hit another object.
class LastClick {
public:
    /// Called before each click. Returns false if there was another click in the same frame: the new one must then be
    /// ignored.
    static bool Admit(Ref<SceneObject> clicked, Vector2 position);
    /// True if a touch at `position` is probably the second tap of a double tap, and the clicked object is no longer
    /// there. Such a touch must be ignored, because it would hit another object.
    static bool BlocksTouchAt(Vector2 position);
};
