#pragma once

#include <optional>
#include <span>

#include "engine/scene/Component.h"

class Camera;
class DrawList;

/// The position in a camera's drawing order. Drawables with opaque shaders (`solid`) are drawn before all others.
/// Within each of the two groups, the lowest sorting order is drawn first. If the sorting orders are equal, solid
/// drawables are drawn from near to far, and the others from far to near. If the distances are equal too, the lowest
/// rank is drawn first.
struct DrawOrder {
    int sortingOrder = 0;
    /// Along the camera's forward axis.
    float distance = 0;
    bool solid = false;
    /// Canvases have the lowest ranks, in the order of the object tree. Renderers follow in the order of their
    /// creation. Hiding an object and showing it again therefore does not change the drawing order.
    int rank = 0;
};

/// Base of everything that cameras draw, such as canvases and renderers. A drawable is drawn while it is running.
/// Overrides of `WhenEnabled` and `WhenDisabled` must call the base versions.
class Drawable : public Component {
public:
    /// Returns the running drawables in no particular order.
    static std::span<Drawable* const> AllRunning();

    /// Returns nothing if `camera` does not show this drawable.
    virtual std::optional<DrawOrder> OrderFor(const Camera& camera) = 0;
    /// Called in each frame for each camera that shows this drawable, even if nothing has changed. Must not change the
    /// scene.
    virtual void Draw(const Camera& camera, DrawList& list) = 0;

    /// A drawable with several materials is drawn once with each material. Each of these draws has its own position in
    /// the drawing order.
    virtual size_t MaterialCount() const { return 1; }
    virtual DrawOrder OrderForMaterial(size_t /*index*/, const DrawOrder& whole) { return whole; }
    virtual void DrawWithMaterial(size_t /*index*/, const Camera& camera, DrawList& list) { Draw(camera, list); }

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// Index in the list of running drawables.
    std::optional<size_t> index_;
};
