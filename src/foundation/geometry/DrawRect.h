#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "foundation/geometry/Rectangle.h"

/// Marks an area for those who edit the scene. Players see nothing of it.
class DrawRect : public Component {
public:
    /// An editor's outline: the running game has no such drawing.
    void DrawRt(const Rectangle& /*outlined*/) const {}

    std::optional<Rectangle> rectangle;
};
