/*
 * Sorts two corners into `Min` and `Max`, on which the range tests rely, and uses `isUI` to choose
 * the plane.
 */
#include "foundation/geometry/Rectangle.h"

namespace {

constexpr float kUiDepth = 100;

}  // namespace

Rectangle::Rectangle(Vector3 point0, Vector3 point1, bool isUI)
    : isUI(isUI), Min(::Min(point0, point1)), Max(::Max(point0, point1)) {}

bool Rectangle::Contains(Vector3 point) const {
    const auto spans = [&](int axis) { return Min[axis] <= point[axis] && point[axis] <= Max[axis]; };
    return spans(0) && spans(isUI ? 1 : 2);
}

std::array<Vector3, 4> Rectangle::CalcVertices() const {
    // The coordinate outside the plane is fixed, at 0 or `kUiDepth`, whatever `Min` and `Max`
    // hold.
    if (!isUI) return {{{Min.x, 0, Min.z}, {Max.x, 0, Min.z}, {Max.x, 0, Max.z}, {Min.x, 0, Max.z}}};
    return {{{Min.x, Min.y, kUiDepth}, {Max.x, Min.y, kUiDepth}, {Max.x, Max.y, kUiDepth}, {Min.x, Max.y, kUiDepth}}};
}
