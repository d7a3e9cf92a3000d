#pragma once

#include <optional>
#include <span>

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
    /// In no particular order.
    static std::span<Drawable* const> AllRunning();

    /// Nothing when `camera` does not show this.
    virtual std::optional<DrawOrder> OrderFor(const Camera& camera) = 0;
    /// Called each frame, also when nothing changed: the batch finds that out by itself. Must not change the scene.
    virtual void Draw(const Camera& camera, DrawList& list) = 0;
    /// Higher for one that was enabled later.
    uint64_t Serial() const { return serial_; }

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    size_t place_ = 0;
    uint64_t serial_ = 0;
};
