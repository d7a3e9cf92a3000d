#pragma once

#include "engine/graphics/Drawable.h"

class GizmoPen;

/// Base of components that draw wire lines for developers, while gizmos are switched on:
///
///     class Reach final : public Gizmo {
///         void DrawGizmos(GizmoPen& pen) override { pen.WireSphere(Owner().Position(), radius_, Color::Red()); }
///     };
///     Gizmo::SetShown(true);
///
/// Each camera that draws the object's layer also draws the lines. The lines are drawn last, but solid objects can hide
/// them.
class Gizmo : public Drawable {
public:
    static void SetShown(bool shown) { areShown_ = shown; }

    std::optional<DrawOrder> OrderFor(const Camera& camera) final;
    void Draw(const Camera& camera, DrawList& list) final;

protected:
    /// Called in each frame for each camera that draws the lines. Must not change the scene.
    virtual void DrawGizmos(GizmoPen& pen) = 0;

private:
    static inline bool areShown_ = false;
};
