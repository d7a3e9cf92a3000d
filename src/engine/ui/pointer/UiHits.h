#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

struct UiHit {
    /// The object whose graphic or collider was hit.
    Ref<SceneObject> object;
    /// The camera that shows the object; may be null.
    Ref<Camera> camera;
};

/// Finds the graphics at a screen point, ordered by camera, canvas and tree. A graphic is hit anywhere in its rect,
/// even where it is transparent.
class UiHits {
public:
    /// The front-most graphic comes first.
    static std::vector<UiHit> At(Vector2 screenPoint);
    /// The object of the hit is null if there is no graphic at the point.
    static UiHit FrontMost(Vector2 screenPoint);

    /// Returns the screen position of the centre of the object's rect. Returns nothing if there is no rect or no
    /// canvas.
    static std::optional<Vector2> ScreenPointOf(SceneObject& object);
};
