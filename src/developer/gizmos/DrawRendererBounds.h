#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Bounds.h"

namespace Qelt::Map {

/// Draws a blue wire box around the bounds of the object's renderer.
class DrawRendererBounds final : public Gizmo {
public:
    static void Describe(Fields& fields);

    /// If true, also draws a white box around the object and its active descendants.
    bool calculateBounds = false;
    /// The white box, computed by `CalculateBounds`.
    Bounds wholeBounds;

    /// Does nothing if `calculateBounds` is false.
    void CalculateBounds();

private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
