#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "map/kernel/BaseObject.h"
#include "map/layers/CoordinateConverters.h"
#include "map/layers/MapLayerLODConfig.h"

namespace Qelt::Map {

/// What the data of every layer is made from. A layer without a table of LODs stays at LOD 0.
struct LayerSetup {
    MapLayerDataHeader header;
    std::optional<MapLayerLODConfig> lodConfig;

    static LayerSetup Of(const config::MapLayerData& record);
};

/// The half of a layer that knows its grid, its LOD and which of its objects are to be shown.
class MapLayerData : public BaseObject {
public:
    /// Throws for an unknown type of grid.
    explicit MapLayerData(LayerSetup setup);
    MapLayerData(const MapLayerData&) = delete;

    /// True if the LOD has changed.
    virtual bool UpdateViewport(const Rect& newViewport, float newZoom) = 0;
    /// An update for the map's viewport and zoom.
    virtual void RefreshObjectsInViewport();
    virtual bool Contains(int objectID) const = 0;
    /// Whether its view looks for its root in the scene.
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
    /// For a cell that the grid has.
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
    /// The cells from the viewport's lowest corner to its highest, in the grid or not.
    Rect2D GetViewRect(const Rect& viewport) const;

    std::optional<MapLayerLODConfig>& lodConfig() { return lodConfig_; }
    int lodCount() const { return lodConfig_ ? lodConfig_->lodCount() : 0; }
    int currentLOD() const { return currentLOD_; }
    /// Before the latest change.
    int lastLOD() const { return lastLOD_; }
    float currentZoom() const { return currentZoom_; }
    bool HidesObjectsAt(int lod) const;
    /// Without regard to the thresholds of LODs; -1 where none is reached.
    int GetLODFromCameraHeight(float cameraHeight) const;
    /// Chooses the LOD and tells the map of a change; true if there was one. Nothing happens while the map's
    /// `enableLOD` is off.
    virtual bool SetZoom(float zoom);

protected:
    /// Like `SetZoom`, even while the map's `enableLOD` is off.
    bool SwitchLOD(float zoom);
    /// Calls `SetZoom`, unless that is the zoom of the last such call.
    bool FollowZoom(float zoom);
    float lastFollowedZoom() const { return lastFollowedZoom_; }
    /// For a table with an entry for each cell. Throws if that would be too many.
    size_t CheckedCellCount() const;
    /// Rounds towards 0 and knows nothing of the layer's offset.
    Vector2Int TruncatedCell(Vector2 point) const;
    /// Makes the grid a square in the middle of the map.
    void CentreGrid(int size);

private:
    MapLayerDataHeader header_;
    std::unique_ptr<MapLayerCoordinateConverter> converter_;
    std::optional<MapLayerLODConfig> lodConfig_;
    bool active_ = true;
    int currentLOD_ = 0;
    int lastLOD_ = 0;
    float currentZoom_ = 0;
    float lastFollowedZoom_ = 0;
};

}  // namespace Qelt::Map
