#pragma once

#include <optional>

#include "engine/gizmos/Gizmo.h"
#include "foundation/geometry/Rectangle.h"

/// Draws the outline of an area in blue, for developers.
class DrawRect final : public Gizmo {
public:
    static void DrawRt(GizmoPen& pen, const Rectangle& outlined);

    std::optional<Rectangle> rectangle;

private:
    void DrawGizmos(GizmoPen& pen) override;
};
