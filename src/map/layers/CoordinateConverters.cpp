/*
 * Converts between world positions on the xz plane and cells of rectangular or hexagonal grids.
 * The factory at the end picks a converter for a grid shape, and the converter reads the tile
 * sizes from the layer it has been given. Screen positions are first turned into world positions
 * and then follow the same path.
 */
#include "map/layers/CoordinateConverters.h"

#include "map/geometry/HexagonalUtils.h"
#include "map/geometry/Projection.h"

namespace Qelt::Map {

Vector2Int MapLayerCoordinateConverter::FromScreenToCoordinate(Vector2 screenPos, const Camera& camera) const {
    return FromWorldPositionToCoordinate(Utils::FromScreenToWorldPosition(screenPos, camera));
}

// Measures in tiles from the layer's corner. With an offset of (100, 0, 50) and tiles of 10 by 10,
// x = 125 and z = 57 give (2.5, 0.7).
Vector2 MapLayerXZRectangleCoordinateConverter::InTiles(Vector3 position) const {
    return {(position.x - offset().x) / grid().tileWidth, (position.z - offset().z) / grid().tileHeight};
}

Vector2Int MapLayerXZRectangleCoordinateConverter::FromWorldPositionToCoordinate(Vector3 position) const {
    return FloorToCell(InTiles(position));
}

// Rounds up where the function above rounds down: (2.5, 0.7) in tiles gives cell (3, 1) instead of
// (2, 0). On a tile border both give the same index.
Vector2Int MapLayerXZRectangleCoordinateConverter::FromWorldPositionToCoordinateUpperBounds(Vector3 position) const {
    return CeilToCell(InTiles(position));
}

Vector3 MapLayerXZRectangleCoordinateConverter::FromCoordinateToWorldPosition(int x, int y) const {
    return Vector3{grid().tileWidth * x, 0, grid().tileHeight * y} + offset();
}

Vector3 MapLayerXZRectangleCoordinateConverter::FromCoordinateToWorldPositionCenter(int x, int y) const {
    return FromCoordinateToWorldPositionCenter(x, y, 1, 1);
}

Vector3 MapLayerXZRectangleCoordinateConverter::FromCoordinateToWorldPositionCenter(int x, int y, int width,
                                                                                    int height) const {
    // Adds half of the block's size to its corner. A block of 2 by 4 tiles of 10 by 10 adds (10,
    // 0, 20).
    return FromCoordinateToWorldPosition(x, y) + Vector3{grid().tileWidth * width, 0, grid().tileHeight * height} / 2;
}

Vector3 MapLayerHexagonalCoordinateConverter::FromCoordinateToWorldPositionCenter(int x, int y, int width,
                                                                                  int height) const {
    return (FromCoordinateToWorldPosition(x, y) + FromCoordinateToWorldPosition(x + width, y + height)) / 2;
}

float MapLayerHexagonalCoordinateConverter::GetLayerWidthInMeter(int width) const {
    // The extra half tile is the shift of the odd rows: 10 columns of width 2 span 21.
    return MapLayerCoordinateConverter::GetLayerWidthInMeter(width) + grid().tileWidth / 2;
}

// For example, 4 rows of height 8 span 4 * 8 * 0.75 + 2 = 26: the first row takes 8, and each
// further row adds 6.
float MapLayerHexagonalCoordinateConverter::GetLayerHeightInMeter(int height) const {
    // Rows of hexagons overlap by a quarter of their height.
    return MapLayerCoordinateConverter::GetLayerHeightInMeter(height) * 0.75f + grid().tileHeight / 4;
}

// Inverse of `FromCoordinateToWorldPosition`. It computes fractional axial coordinates, rounds
// them to a hexagon and converts that to a column and a row. With a hexagon size of 1, the local
// point (0.866, 0, 1.5) gives q = 0 and r = 1, which is column 0 of row 1.
Vector2Int MapLayerXZHexagonalCoordinateConverter::FromWorldPositionToCoordinate(Vector3 position) const {
    const Vector3 local = position - FirstCentre();
    const float q = (local.x * std::numbers::inv_sqrt3_v<float> - local.z / 3) / HexagonSize();
    const float r = local.z * 2 / 3 / HexagonSize();
    // The middle coordinate is chosen so that the three add up to 0, as cube coordinates require.
    const Vector3 cube = HexagonalUtils::cube_round(q, -q - r, r);
    return HexagonalUtils::cube_to_oddr(Maths::TruncateToInt(cube.x), Maths::TruncateToInt(cube.y),
                                        Maths::TruncateToInt(cube.z));
}

Vector2Int MapLayerXZHexagonalCoordinateConverter::FromWorldPositionToCoordinateUpperBounds(Vector3) const {
    throw std::logic_error("FromWorldPositionToCoordinateUpperBounds is not implemented for hexagons");
}

Vector3 MapLayerXZHexagonalCoordinateConverter::FromCoordinateToWorldPosition(int x, int y) const {
    return FromCoordinateToLocalPosition(x, y) + FirstCentre();
}

// Both spacings follow from the tile height, so `tileWidth` agrees with the columns only if it is
// about 0.866 times `tileHeight`. `y & 1` is also 1 for negative odd rows, so the shift continues
// outside the grid. With a size of 2, cell (1, 1) lies at about (5.2, 0, 3).
Vector3 MapLayerXZHexagonalCoordinateConverter::FromCoordinateToLocalPosition(int x, int y) const {
    return Vector3{(x + (y & 1) * 0.5f) * std::numbers::sqrt3_v<float>, 0, y * 1.5f} * HexagonSize();
}

std::unique_ptr<MapLayerCoordinateConverter> Utils::GetMapLayerCoordinateConverter(GridType shape) {
    switch (shape) {
        case GridType::Rectangle: return std::make_unique<MapLayerXZRectangleCoordinateConverter>();
        case GridType::Hexagonal: return std::make_unique<MapLayerXZHexagonalCoordinateConverter>();
    }
    return nullptr;
}

}  // namespace Qelt::Map
