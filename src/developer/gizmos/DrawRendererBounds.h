#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Bounds.h"

namespace Qelt::Map {

/// A blue wire box round what its object's renderer draws.
class DrawRendererBounds final : public Gizmo {
public:
    static void Describe(Fields& fields);

    /// Also a white one round the object with all its children.
    bool calculateBounds = false;
    /// The white one, as it was last measured.
    Bounds wholeBounds;

    /// Only with `calculateBounds`.
    void CalculateBounds();

private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
