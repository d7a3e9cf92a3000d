#pragma once

#include "map/file/LayerRecords.h"
#include "map/geometry/Rect2D.h"

class Camera;

namespace Qelt::Map {

struct MapLayerDataHeader {
    int layerID = 0;
    std::string name;
    LayerGrid grid;
    /// The world position of the grid's corner with the least x and z.
    Vector3 offset;
};

/// Converts between world positions and grid cells. Results may be outside the grid.
class MapLayerCoordinateConverter {
public:
    /// The offsets to a cell's eight neighbours.
    static constexpr std::array dx{1, 0, -1, -1, -1, 0, 1, 1};
    static constexpr std::array dy{-1, -1, -1, 0, 1, 1, 1, 0};

    virtual ~MapLayerCoordinateConverter() = default;

    /// Must be called first. `layer` must outlive the converter. Later changes of `layer` also affect the converter.
    void SetLayerData(const MapLayerDataHeader& layer) {
        layer_ = &layer;
        OnSetLayer();
    }

    virtual Vector2Int FromWorldPositionToCoordinate(Vector3 position) const = 0;
    virtual Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const = 0;
    Vector2Int FromScreenToCoordinate(Vector2 screenPos, const Camera& camera) const;
    virtual Vector3 FromCoordinateToWorldPosition(int x, int y) const = 0;
    virtual Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const = 0;
    /// Returns the centre of a block of cells whose first cell is (x, y). The result is inexact for hexagons.
    virtual Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const = 0;

    /// Returns the size of `width` columns along x, or of all columns if `width` is 0.
    virtual float GetLayerWidthInMeter(int width) const {
        return grid().tileWidth * (width != 0 ? width : grid().cols);
    }
    /// Returns the size of `height` rows along z, or of all rows if `height` is 0.
    virtual float GetLayerHeightInMeter(int height) const {
        return grid().tileHeight * (height != 0 ? height : grid().rows);
    }

protected:
    virtual void OnSetLayer() {}

    const LayerGrid& grid() const { return layer_->grid; }
    Vector3 offset() const { return layer_->offset; }

private:
    const MapLayerDataHeader* layer_ = nullptr;
};

/// The position of a cell is its corner with the least x and z.
class MapLayerXZRectangleCoordinateConverter final : public MapLayerCoordinateConverter {
public:
    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const override;
    Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const override;
    Vector3 FromCoordinateToWorldPosition(int x, int y) const override;
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const override;
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const override;

private:
    Vector2 InTiles(Vector3 position) const;
};

/// A grid of hexagons with a corner at the top. Odd rows are shifted to the right by half a tile. The position of a
/// cell is its centre. Ignores the layer's offset, so the grid begins at the world's origin.
class MapLayerHexagonalCoordinateConverter : public MapLayerCoordinateConverter {
public:
    /// The offsets to the six neighbours and to the cell itself, for cells in even and in odd rows.
    static constexpr std::array evenOffsetX{0, -1, -1, -1, 0, 1, 0};
    static constexpr std::array oddOffsetX{1, 0, -1, 0, 1, 1, 0};
    static constexpr std::array offsetY{-1, -1, 0, 1, 1, 0, 0};

    Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const override {
        return FromCoordinateToWorldPosition(x, y);
    }
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const override;
    float GetLayerWidthInMeter(int width) const override;
    float GetLayerHeightInMeter(int height) const override;

protected:
    /// The distance from the centre to a corner.
    float HexagonSize() const { return grid().tileHeight / 2; }
    Vector3 FirstCentre() const { return {grid().tileWidth / 2, 0, grid().tileHeight / 2}; }
};

class MapLayerXZHexagonalCoordinateConverter final : public MapLayerHexagonalCoordinateConverter {
public:
    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const override;
    /// Throws, because this function is not implemented for hexagons.
    Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const override;
    Vector3 FromCoordinateToWorldPosition(int x, int y) const override;
    /// Returns a position relative to the centre of the first cell.
    Vector3 FromCoordinateToLocalPosition(int x, int y) const;
};

namespace Utils {

/// Returns null if the shape is unknown.
std::unique_ptr<MapLayerCoordinateConverter> GetMapLayerCoordinateConverter(GridType shape);

}  // namespace Utils
}  // namespace Qelt::Map
