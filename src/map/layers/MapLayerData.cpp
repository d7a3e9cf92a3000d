/*
 * Holds a layer's grid and tracks its LOD as the zoom changes. Coordinate conversions go through a
 * converter chosen once from the grid type. Zooms pass from `SetZoomIfChanged` through `SetZoom`
 * to `SwitchLOD`, which stores the new LOD and notifies the current map.
 */
#include "map/layers/MapLayerData.h"

#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {

LayerSetup LayerSetup::Of(const config::MapLayerData& record) {
    LayerSetup setup{{record.id, record.name, record.Grid(), record.offset}};
    if (record.config) setup.lodConfig.emplace(record.config->lodConfigs);
    return setup;
}

// Members are initialised in the order of their declaration, so `header_` must stay declared
// before `converter_`, which needs the grid type from it.
MapLayerData::MapLayerData(LayerSetup setup)
    : BaseObject(setup.header.layerID, kAddToObjectList),
      header_(std::move(setup.header)),
      converter_(Utils::GetMapLayerCoordinateConverter(gridType())),
      lodConfig_(std::move(setup.lodConfig)) {
    if (!converter_) throw std::runtime_error("its type of grid is unknown");
    converter_->SetLayerData(header_);
}

void MapLayerData::RefreshObjectsInViewport() { UpdateViewport(Map::Current().viewport(), Map::Current().GetZoom()); }

Rect2D MapLayerData::GetViewRect(const Rect& viewport) const {
    return Rect2D::Between(FromWorldPositionToCoordinate(Utils::ToVector3(viewport.Min())),
                           FromWorldPositionToCoordinate(Utils::ToVector3(viewport.Max())));
}

bool MapLayerData::HidesObjectsAt(int lod) const {
    const MapLayerLODConfig::LOD* level = lodConfig_ ? lodConfig_->Find(lod) : nullptr;
    return level && level->hideObject;
}

int MapLayerData::GetLODFromCameraHeight(float cameraHeight) const {
    return lodConfig_ ? lodConfig_->GetLODFromZoom(Map::Current().CalculateCameraZoom(cameraHeight)) : -1;
}

bool MapLayerData::SetZoom(float zoom) { return Map::Current().enableLOD && SwitchLOD(zoom); }

bool MapLayerData::SwitchLOD(float zoom) {
    if (!lodConfig_) return false;
    currentZoom_ = zoom;
    const int lod = lodConfig_->GetLODLevel(currentLOD_, zoom);
    if (lod == currentLOD_) return false;
    // Both LODs are updated before the map is notified, so its listeners already read the new
    // state.
    lastLOD_ = std::exchange(currentLOD_, lod);
    Map::Current().OnMapLayerLODChanged(name(), lod);
    return true;
}

bool MapLayerData::SetZoomIfChanged(float zoom) {
    // A skipped zoom is not stored, so many tiny steps add up until they count as a change.
    if (Maths::Approximately(zoom, lastCheckedZoom_)) return false;
    lastCheckedZoom_ = zoom;
    return SetZoom(zoom);
}

size_t MapLayerData::CheckedCellCount() const {
    // Widen before multiplying, because 65536 x 65536 cells would overflow a 32-bit product and
    // could pass the check.
    const int64_t cells = int64_t{grid().cols} * grid().rows;
    return cells <= MapDef::kMaxGridCells ? cells : throw std::runtime_error("its grid has too many cells");
}

Vector2Int MapLayerData::TruncatedCell(Vector2 point) const {
    return {Maths::TruncateToInt(point.x / tileWidth()), Maths::TruncateToInt(point.y / tileHeight())};
}

void MapLayerData::CentreGrid(int size) {
    header_.grid.rows = header_.grid.cols = size;
    // With 4 cells of width 10, the offset's x is 20 less than the centre's.
    header_.offset = Map::Current().center() - Vector3{tileWidth(), 0, tileHeight()} * (size * 0.5f);
}

}  // namespace Qelt::Map
