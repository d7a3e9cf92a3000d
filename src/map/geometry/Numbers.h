#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"
#include "map/geometry/Rect2D.h"

namespace Qelt::Map::Utils {

/// Both numbers must be from 0 to 65535.
constexpr int MakeInt32Key(int a, int b) { return a | (b << 16); }
constexpr int64_t MakeInt64Key(int high, int low) { return int64_t{high} << 32 | low; }
constexpr bool IsPOT(int v) { return v >= 1 && (v & (v - 1)) == 0; }

// Fixed-point numbers in thousandths:

inline int F2I(float v) { return Maths::TruncateToInt(v * 1000); }
inline float I2F(int v) { return static_cast<float>(v) / 1000; }

inline Vector2Int ClampCoordinate(Vector2Int coord, int rows, int cols) {
    return {Maths::Clamp(coord.x, 0, cols - 1), Maths::Clamp(coord.y, 0, rows - 1)};
}

std::optional<float> ParseFloat(std::string_view text);
std::optional<int> ParseInt(std::string_view text);
/// Parses "RRGGBB". A missing or invalid pair of digits becomes 0.
Color32 ConvertToColor32(std::string_view list);
/// Returns the elements of `a` that are not in `b`.
std::vector<int> Substract(std::vector<int> a, std::span<const int> b);

}  // namespace Qelt::Map::Utils
