#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "map/kernel/BaseObject.h"
#include "map/layers/CoordinateConverters.h"
#include "map/layers/MapLayerLODConfig.h"

namespace Qelt::Map {

/// The constructor arguments that all classes of layer data share. Without an `lodConfig`, the layer stays at LOD 0.
struct LayerSetup {
    MapLayerDataHeader header;
    std::optional<MapLayerLODConfig> lodConfig;

    static LayerSetup Of(const config::MapLayerData& record);
};

/// The data of a layer: its grid and its LOD. Derived classes decide which objects are visible.
class MapLayerData : public BaseObject {
public:
    /// Throws if the grid type is unknown.
    explicit MapLayerData(LayerSetup setup);
    MapLayerData(const MapLayerData&) = delete;

    /// Returns true if the LOD has changed.
    virtual bool UpdateViewport(const Rect& newViewport, float newZoom) = 0;
    /// Updates the layer for the map's viewport and zoom.
    virtual void RefreshObjectsInViewport();
    virtual bool Contains(int objectID) const = 0;
    /// If true, the view uses the scene object with the layer's name as its root, if there is one. Otherwise, the view
    /// creates a new root.
    virtual bool isGameLayer() const { return true; }

    const std::string& name() const { return header_.name; }
    void SetName(std::string name) { header_.name = std::move(name); }
    bool active() const { return active_; }
    virtual void SetActive(bool active) { active_ = active; }

    const LayerGrid& grid() const { return header_.grid; }
    int horizontalTileCount() const { return grid().cols; }
    int verticalTileCount() const { return grid().rows; }
    float tileWidth() const { return grid().tileWidth; }
    float tileHeight() const { return grid().tileHeight; }
    GridType gridType() const { return grid().gridType; }
    Vector3 layerOffset() const { return header_.offset; }
    Vector2Int GridSize() const { return {grid().cols, grid().rows}; }
    bool HasCell(int x, int y) const { return x >= 0 && x < grid().cols && y >= 0 && y < grid().rows; }
    /// The cell must be in the grid.
    int CellIndex(int x, int y) const { return x + y * grid().cols; }

    virtual Vector2Int FromWorldPositionToCoordinate(Vector3 position) const {
        return converter_->FromWorldPositionToCoordinate(position);
    }
    Vector2Int FromWorldPositionToCoordinateUpperBounds(Vector3 position) const {
        return converter_->FromWorldPositionToCoordinateUpperBounds(position);
    }
    Vector2Int FromScreenToCoordinate(Vector2 screenPos, const Camera& camera) const {
        return converter_->FromScreenToCoordinate(screenPos, camera);
    }
    Vector3 FromCoordinateToWorldPosition(int x, int y) const {
        return converter_->FromCoordinateToWorldPosition(x, y);
    }
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const {
        return converter_->FromCoordinateToWorldPositionCenter(x, y);
    }
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const {
        return converter_->FromCoordinateToWorldPositionCenter(x, y, width, height);
    }
    float GetLayerWidthInMeter(int width = 0) const { return converter_->GetLayerWidthInMeter(width); }
    float GetLayerHeightInMeter(int height = 0) const { return converter_->GetLayerHeightInMeter(height); }
    /// Returns the cells from the viewport's minimum corner to its maximum corner. They may be outside the grid.
    Rect2D GetViewRect(const Rect& viewport) const;

    std::optional<MapLayerLODConfig>& lodConfig() { return lodConfig_; }
    int lodCount() const { return lodConfig_ ? lodConfig_->lodCount() : 0; }
    int currentLOD() const { return currentLOD_; }
    /// The LOD before the last change.
    int lastLOD() const { return lastLOD_; }
    float currentZoom() const { return currentZoom_; }
    bool HidesObjectsAt(int lod) const;
    /// Unlike `SetZoom`, ignores `changeZoomThreshold`. Returns -1 if the height is below the first LOD or the layer
    /// has no LODs.
    int GetLODFromCameraHeight(float cameraHeight) const;
    /// Selects the LOD for the zoom. Returns true and notifies the map if the LOD has changed. Does nothing if the
    /// map's `enableLOD` is false.
    virtual bool SetZoom(float zoom);

protected:
    /// Like `SetZoom`, but ignores the map's `enableLOD`.
    bool SwitchLOD(float zoom);
    bool SetZoomIfChanged(float zoom);
    float lastCheckedZoom() const { return lastCheckedZoom_; }
    /// Returns the number of cells. Throws if there are more than `MapDef::kMaxGridCells`.
    size_t CheckedCellCount() const;
    /// Rounds towards 0. Ignores the layer's offset.
    Vector2Int TruncatedCell(Vector2 point) const;
    /// Changes the grid to `size` x `size` cells in the centre of the map.
    void CentreGrid(int size);

private:
    MapLayerDataHeader header_;
    std::unique_ptr<MapLayerCoordinateConverter> converter_;
    std::optional<MapLayerLODConfig> lodConfig_;
    bool active_ = true;
    int currentLOD_ = 0;
    int lastLOD_ = 0;
    float currentZoom_ = 0;
    float lastCheckedZoom_ = 0;
};

}  // namespace Qelt::Map
