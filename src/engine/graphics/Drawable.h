#pragma once

#include <optional>

#include "engine/scene/Component.h"

class Camera;
class DrawList;

/// Where something comes in a camera's picture. Solid things are drawn first; the others by rising sorting order,
/// then from far to near, then in the order in which they were enabled.
struct DrawOrder {
    int sortingOrder = 0;
    /// Along the camera's forward axis.
    float distance = 0;
    bool solid = false;
};

/// A component that cameras draw while it is enabled and its object active: canvases and renderers. A derived class
/// that overrides WhenEnabled or WhenDisabled calls these too.
class Drawable : public Component {
public:
    /// Nothing when `camera` does not show this.
    virtual std::optional<DrawOrder> OrderFor(const Camera& camera) = 0;
    /// Called each frame, also when nothing changed: the batch finds that out by itself. Must not change the scene.
    virtual void Draw(const Camera& camera, DrawList& list) = 0;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
};
