#pragma once

#include "engine/scene/SceneObject.h"

/// Prevents accidental clicks: a second click in the same frame, and a second tap when the object that was clicked has
/// just disappeared.
class LastClick {
public:
    /// Called before each click. Returns false if there was another click in the same frame: the new one must then be
    /// ignored.
    static bool Admit(Ref<SceneObject> clicked, Vector2 position);
    /// True for a short time after a click, near its position, if a touch there would no longer hit the clicked
    /// object. Such touches must be ignored, because they were meant for that object.
    static bool BlocksTouchAt(Vector2 position);
};
