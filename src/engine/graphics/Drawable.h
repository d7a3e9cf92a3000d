#pragma once

#include <optional>
#include <span>

#include "engine/scene/Component.h"

class Camera;
class DrawList;

/// Where something comes in a camera's picture. Solid things are drawn first. Both groups go by rising sorting order,
/// then by distance (solid ones from near to far, the others from far to near), then by rising rank.
struct DrawOrder {
    int sortingOrder = 0;
    /// Along the camera's forward axis.
    float distance = 0;
    bool solid = false;
    /// Canvases come first, in tree order, then renderers in the order in which they were made. Hiding something and
    /// showing it again therefore never changes its place.
    int rank = 0;
};

/// A component that cameras draw while it is enabled and its object active: canvases, renderers, projectors. A derived
/// class that overrides WhenEnabled or WhenDisabled calls these too.
class Drawable : public Component {
public:
    /// In no particular order.
    static std::span<Drawable* const> AllRunning();

    /// Nothing when `camera` does not show this.
    virtual std::optional<DrawOrder> OrderFor(const Camera& camera) = 0;
    /// Called each frame, also when nothing changed: the batch finds that out by itself. Must not change the scene.
    virtual void Draw(const Camera& camera, DrawList& list) = 0;

    /// What has several materials is drawn in as many coats instead, each at its own place in the order.
    virtual size_t CoatCount() const { return 1; }
    virtual DrawOrder OrderOfCoat(size_t /*coat*/, const DrawOrder& whole) const { return whole; }
    virtual void DrawCoat(size_t /*coat*/, const Camera& camera, DrawList& list) { Draw(camera, list); }

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// Among the running drawables.
    std::optional<size_t> place_;
};
