#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

struct UiHit {
    /// Carries the graphic that was hit, and so a rect; or the collider that a `ColliderPicker` found.
    Ref<SceneObject> object;
    /// The camera that shows it, if there is one.
    Ref<Camera> camera;
};

/// Finds the graphics at a screen point as the scene stands now: by camera, canvas order and tree order. A graphic is
/// hit anywhere in its rect, whatever its alpha.
class UiHits {
public:
    /// The front-most first.
    static std::vector<UiHit> At(Vector2 screenPoint);
    /// The hit's object is empty when nothing is there.
    static UiHit FrontMost(Vector2 screenPoint);

    /// Where the middle of the object's rect is on the screen; nothing without a rect or a canvas.
    static std::optional<Vector2> ScreenPointOf(SceneObject& object);
};
