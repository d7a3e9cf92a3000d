#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"

namespace Qelt::Map {

class DrawBounds final : public Gizmo {
public:
    static void Describe(Fields& fields);

    Bounds bounds;
    Color color = Color::White();
    /// If true, `bounds` is in world coordinates, else in the object's local coordinates.
    bool worldSpace = true;

private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
