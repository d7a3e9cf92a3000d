/*
 * Computes hexagon corners and converts between cube and odd-r coordinates. The conversions undo
 * each other because both use the same row shift, and they rely on cube coordinates that add up to
 * 0.
 */
#include "map/geometry/HexagonalUtils.h"

#include "map/geometry/Boxes.h"

namespace Qelt::Map::HexagonalUtils {
namespace {

Vector2 CornerAt(Vector2 center, float size, int degrees) {
    const float angle = degrees * Maths::kDegreesToRadians;
    return center + Vector2{std::cos(angle), std::sin(angle)} * size;
}

}  // namespace

Vector3 flat_hex_corner_xy(Vector3 center, float size, int i) {
    return Vector3::FromXY(CornerAt(center.XY(), size, 60 * i));
}

Vector3 flat_hex_corner_xz(Vector3 center, float size, int i) {
    return Utils::ToVector3(CornerAt(center.XZ(), size, 60 * i));
}

Vector3 pointy_hex_corner_xy(Vector3 center, float size, int i) {
    // Corner 0 is at -30 degrees, so corner 2 is at 90 degrees, the pointed top.
    return Vector3::FromXY(CornerAt(center.XY(), size, 60 * i - 30));
}

Vector3 pointy_hex_corner_xz(Vector3 center, float size, int i) {
    return Utils::ToVector3(CornerAt(center.XZ(), size, 60 * i - 30));
}

// Cube (2, -5, 3) becomes column 2 + 1 = 3 in row 3. The shift rounds down for negative rows too,
// where a division by 2 would round towards 0.
Vector2Int cube_to_oddr(int x, int /*y*/, int z) { return {static_cast<int>(int64_t{x} + (z >> 1)), z}; }

Vector3 oddr_to_cube(int col, int row) {
    const auto x = static_cast<float>(col - (row >> 1));
    const auto z = static_cast<float>(row);
    return {x, -x - z, z};
}

int cube_distance(int ax, int ay, int az, int bx, int by, int bz) {
    // A step to a neighbour changes two coordinates by 1, so the sum counts each step twice.
    return (std::abs(ax - bx) + std::abs(ay - by) + std::abs(az - bz)) / 2;
}

Vector3 cube_round(float x, float y, float z) {
    Vector3 rounded{std::nearbyint(x), std::nearbyint(y), std::nearbyint(z)};
    const Vector3 error = Utils::Abs(rounded - Vector3{x, y, z});
    const int worst = error.x > error.y && error.x > error.z ? 0 : error.y > error.z ? 1 : 2;
    // Rounding each number alone can break the zero sum, so the one with the largest error is
    // derived from the others: (0.4, 0.3, -0.7) rounds to (0, 0, -1), then x becomes 1.
    rounded[worst] = -rounded[(worst + 1) % 3] - rounded[(worst + 2) % 3];
    return rounded;
}

}  // namespace Qelt::Map::HexagonalUtils
