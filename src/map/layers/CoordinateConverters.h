#pragma once

#include "map/file/LayerRecords.h"
#include "map/geometry/Rect2D.h"

class Camera;

namespace Qelt::Map {

/// Who a layer is and where its tiles lie.
struct MapLayerDataHeader {
    int layerID = 0;
    std::string name;
    LayerGrid grid;
    /// The world position of the grid's lowest corner.
    Vector3 offset;
};

/// Between world positions and the cells of a layer's grid. Nothing is clamped to the grid.
class MapLayerCoordinateConverter {
public:
    /// The way to a cell's eight neighbours.
    static constexpr std::array dx{1, 0, -1, -1, -1, 0, 1, 1};
    static constexpr std::array dy{-1, -1, -1, 0, 1, 1, 1, 0};

    virtual ~MapLayerCoordinateConverter() = default;

    /// To be called before anything else. The header must outlive the converter, which follows its changes.
    void SetLayerData(const MapLayerDataHeader& layer) {
        layer_ = &layer;
        OnSetLayer();
    }

    virtual Vector2Int FromWorldPositionToCoordinate(Vector3 position) const = 0;
    virtual Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const = 0;
    Vector2Int FromScreenToCoordinate(Vector2 screenPos, const Camera& camera) const;
    virtual Vector3 FromCoordinateToWorldPosition(int x, int y) const = 0;
    virtual Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const = 0;
    /// The centre of the block of cells that begins there.
    virtual Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const = 0;

    /// The width of that many columns; 0 stands for all.
    virtual float GetLayerWidthInMeter(int width) const {
        return grid().tileWidth * (width != 0 ? width : grid().cols);
    }
    /// The height of that many rows; 0 stands for all.
    virtual float GetLayerHeightInMeter(int height) const {
        return grid().tileHeight * (height != 0 ? height : grid().rows);
    }

protected:
    /// For a converter that keeps measures of its own, and does not read the header each time.
    virtual void OnSetLayer() {}

    const LayerGrid& grid() const { return layer_->grid; }
    Vector3 offset() const { return layer_->offset; }

private:
    const MapLayerDataHeader* layer_ = nullptr;
};

/// A cell's position is its lowest corner.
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

/// Hexagons with pointed tops, the odd rows half a tile to the right. A cell's position is its centre. The grid begins
/// at the world's origin, whatever the layer's offset.
class MapLayerHexagonalCoordinateConverter : public MapLayerCoordinateConverter {
public:
    /// The way to the six neighbours, and last to the cell itself, from an even and from an odd row.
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
    /// From the centre to a corner.
    float HexagonSize() const { return grid().tileHeight / 2; }
    Vector3 FirstCentre() const { return {grid().tileWidth / 2, 0, grid().tileHeight / 2}; }
};

class MapLayerXZHexagonalCoordinateConverter final : public MapLayerHexagonalCoordinateConverter {
public:
    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const override;
    /// Throws: hexagons have no such rounding.
    Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const override;
    Vector3 FromCoordinateToWorldPosition(int x, int y) const override;
    /// The way there from the centre of the first cell.
    Vector3 FromCoordinateToLocalPosition(int x, int y) const;
};

namespace Utils {

/// Null for an unknown shape.
std::unique_ptr<MapLayerCoordinateConverter> GetMapLayerCoordinateConverter(GridType shape);

}  // namespace Utils
}  // namespace Qelt::Map
