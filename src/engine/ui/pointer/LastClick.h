#pragma once

#include "engine/scene/SceneObject.h"

/// Prevents accidental clicks: a second click in the same frame, and a second tap that hits an object which has just
/// appeared.
class LastClick {
public:
    /// Called before each click. Returns false if there was another click in the same frame: the new one must then be
    /// ignored.
    static bool Admit(Ref<SceneObject> clicked, Vector2 position);
    /// True for a short time after a click, near its position, if another object has appeared there. Touches must then
    /// be ignored, because they were meant for the previous object.
    static bool BlocksTouchAt(Vector2 position);
};
