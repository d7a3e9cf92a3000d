#pragma once

#include "engine/graphics/Drawable.h"

class GizmoPen;

/// A component that shows a developer something as wire lines in the running picture, while gizmos are switched on:
///
///     class Reach final : public Gizmo {
///         void DrawGizmos(GizmoPen& pen) override { pen.WireSphere(Owner().Position(), radius_, Color::Red()); }
///     };
///
///     Gizmo::SetShown(true);
///
/// The cameras that see its object's layer draw the lines after everything else, so only what is solid hides them.
class Gizmo : public Drawable {
public:
    /// The one switch for all gizmos. It is off at the start.
    static void SetShown(bool shown) { areShown_ = shown; }

    std::optional<DrawOrder> OrderFor(const Camera& camera) final;
    void Draw(const Camera& camera, DrawList& list) final;

protected:
    /// Once for each camera's picture. Must not change the scene.
    virtual void DrawGizmos(GizmoPen& pen) = 0;

private:
    static inline bool areShown_ = false;
};
