/*
 * Works out middles, overlaps and differences of cell blocks whose upper limits belong to the
 * block, so adjoining strips are set apart by one cell.
 */
#include "map/geometry/Rect2D.h"

#include "base/Format.h"

namespace Qelt::Map {

Vector3 Rect2D::center() const {
    return {(static_cast<float>(minX) + maxX) / 2, 0, (static_cast<float>(minY) + maxY) / 2};
}

Rect2D Rect2D::SharedWith(const Rect2D& other) const {
    const Rect2D shared{std::max(minX, other.minX), std::max(minY, other.minY), std::min(maxX, other.maxX),
                        std::min(maxY, other.maxY)};
    // An overlap without cells always becomes the same value, so it compares equal to `empty`.
    return shared.IsEmpty() ? empty : shared;
}

std::array<Rect2D, 4> Rect2D::GetDifference(const Rect2D& a, const Rect2D& b) {
    const Rect2D& left = a.minX < b.minX ? a : b;
    const Rect2D& right = a.minX < b.minX ? b : a;
    const int from = right.minX;
    // With equal sizes this is the left block's `maxX`: for columns 0 to 4 and 1 to 5 it is 5 - 1
    // = 4.
    const int to = right.maxX - std::abs(a.maxX - b.maxX);

    // With equal rows, this strip runs from `maxY + 1` to `maxY` and is therefore empty.
    const Rect2D first = left.minY < right.minY ? Rect2D{from, left.minY, to, right.minY - 1}
                                                : Rect2D{from, right.maxY + 1, to, left.maxY};
    const Rect2D second = left.minY > right.minY ? Rect2D{from, right.minY, to, left.minY - 1}
                                                 : Rect2D{from, left.maxY + 1, to, right.maxY};
    return {{{left.minX, left.minY, from - 1, left.maxY}, first, second, {to + 1, right.minY, right.maxX, right.maxY}}};
}

std::string Rect2D::ToString() const { return Format("{0}, {1}, {2}, {3}", minX, minY, maxX, maxY); }

}  // namespace Qelt::Map
