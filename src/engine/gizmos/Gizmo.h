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
/// Cameras that draw the object's layer draw the lines last. Only solid objects can hide them.
class Gizmo : public Drawable {
public:
    /// Switches all gizmos on or off. Off by default.
    static void SetShown(bool shown) { areShown_ = shown; }

    std::optional<DrawOrder> OrderFor(const Camera& camera) final;
    void Draw(const Camera& camera, DrawList& list) final;

protected:
    /// Called for each camera. Must not change the scene.
    virtual void DrawGizmos(GizmoPen& pen) = 0;

private:
    static inline bool areShown_ = false;
};
