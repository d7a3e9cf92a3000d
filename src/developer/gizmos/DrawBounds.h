#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"

namespace Qelt::Map {

/// A wire box.
class DrawBounds final : public Gizmo {
public:
    static void Describe(Fields& fields);

    Bounds bounds;
    Color color = Color::White();
    /// Whether the bounds are the world's. Otherwise they are the object's own, and the box holds them wherever the
    /// object is.
    bool worldSpace = true;

private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
