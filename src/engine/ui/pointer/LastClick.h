#pragma once

#include "engine/scene/SceneObject.h"

/// Keeps one click from becoming two: that of a second finger, and the second tap of a double tap.
class LastClick {
public:
    /// At most one click gets through in a frame; false for a further one.
    static bool Admit(Ref<SceneObject> clicked, Vector2 position);
    /// For a moment after a click, whether something else lies where it was, near `position`. What has just appeared
    /// under a finger takes no touch, since that was meant for what lay there before.
    static bool HasGivenWayAt(Vector2 position);
};
