#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Draws a wire box in world coordinates.
class DrawRegion final : public Gizmo {
public:
    void Init(Vector3 center, Vector3 size, Color color);

private:
    void DrawGizmos(GizmoPen& pen) override;

    Color color_;
    Vector3 center_;
    Vector3 size_;
};

}  // namespace Qelt::Map
