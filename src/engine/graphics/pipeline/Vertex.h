#pragma once

#include <array>

#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

/// The vertex format of all geometry. The colour is not premultiplied; it multiplies the texture.
struct Vertex {
    Vector3 position;
    Color32 color{255, 255, 255, 255};
    Vector2 uv;
};

/// Returns the corners of a rectangle in the xy plane: bottom left, top left, top right, bottom right.
constexpr std::array<Vertex, 4> QuadOf(const Rect& area, const Rect& uv, Color32 color = Color32::White()) {
    return {{{{area.x, area.y}, color, {uv.x, uv.y}},
             {{area.x, area.YMax()}, color, {uv.x, uv.YMax()}},
             {{area.XMax(), area.YMax()}, color, {uv.XMax(), uv.YMax()}},
             {{area.XMax(), area.y}, color, {uv.XMax(), uv.y}}}};
}
