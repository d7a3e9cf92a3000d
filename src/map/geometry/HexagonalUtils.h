#pragma once

#include "map/geometry/Rect2D.h"

/// Hexagon grids. Cube coordinates are three numbers whose sum is 0. In "odd-r" coordinates, odd rows are shifted to
/// the right by half a hexagon.
namespace Qelt::Map::HexagonalUtils {

// Each function returns corner `i` of a hexagon with a flat or a pointed top. The unused coordinate is 0.

Vector3 flat_hex_corner_xy(Vector3 center, float size, int i);
Vector3 flat_hex_corner_xz(Vector3 center, float size, int i);
Vector3 pointy_hex_corner_xy(Vector3 center, float size, int i);
Vector3 pointy_hex_corner_xz(Vector3 center, float size, int i);

Vector2Int cube_to_oddr(int x, int y, int z);
Vector3 oddr_to_cube(int col, int row);
int cube_distance(int ax, int ay, int az, int bx, int by, int bz);
/// Rounds the cube coordinates of a point to the hexagon that contains the point.
Vector3 cube_round(float x, float y, float z);

}  // namespace Qelt::Map::HexagonalUtils
