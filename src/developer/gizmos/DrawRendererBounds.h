#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Bounds.h"

namespace Qelt::Map {

/// A blue wire box round what its object's renderer draws.
class DrawRendererBounds final : public Gizmo {
public:
    static void Describe(Fields& fields);

    /// Whether a white box is drawn too, round the object with all its children.
    bool calculateBounds = false;
    /// The white box round the object with all its children, as it was last measured.
    Bounds wholeBounds;

    /// Measures the white box, if `calculateBounds` is set.
    void CalculateBounds();

private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
