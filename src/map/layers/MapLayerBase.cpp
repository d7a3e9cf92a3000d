/*
 * Loads, updates and destroys the data and the view of a map layer. `Load` checks the record, lets
 * the derived class build both parts and registers the layer with the map last, so a rejected
 * record never reaches the map. Unloading goes through the map, which then has the layer destroy
 * its parts.
 */
#include "map/layers/MapLayerBase.h"

#include "core/log/D.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

void CheckLayerRecord(const config::MapLayerData& record) {
    if (!record.HasOnlyFiniteNumbers()) throw std::runtime_error("it has numbers that are not finite");
    const LayerGrid grid = record.Grid();
    // Coordinate conversion divides by the tile size, so zero must be refused here.
    if (grid.tileWidth <= 0 || grid.tileHeight <= 0) throw std::runtime_error("its tiles have no size");
    if (grid.rows < 0 || grid.cols < 0) throw std::runtime_error("it has a negative number of tiles");
}

template <class Part>
Part& LoadedPart(Part* part) {
    return part ? *part : throw std::logic_error("the map layer is not loaded");
}

}  // namespace

bool MapLayerBase::Load(const config::MapLayerData& layerData) {
    Map& map = Map::Current();
    // Only runtime errors, which report a bad record, are handled. A `std::logic_error`, such as
    // the one from `LoadedPart`, is a programming mistake and reaches the caller.
    try {
        CheckLayerRecord(layerData);
        Build(layerData);
    } catch (const std::runtime_error& error) {
        D::Error("The map layer {0} is left out: {1}", layerData.name, error.what());
        // `Build` may have stopped after creating the data but before the view, and `OnDestroy`
        // accepts either part being absent.
        OnDestroy();
        return false;
    }
    // Objects without a known template do not stop the layer from loading. Null entries are not
    // counted.
    ReportUnknownTemplates(std::ranges::count_if(layerData.Objects(), [&](const auto& object) {
        return object && !map.FindObject<ModelTemplate>(object->modelTemplateID);
    }));
    view_->SetActive(layerData.active);
    map.AddMapLayer(shared_from_this());
    return true;
}

void MapLayerBase::ReportUnknownTemplates(int64_t objectCount) const {
    if (objectCount > 0)
        D::Error("{0} objects of the map layer {1} show nothing: they have no template", objectCount, name());
}

void MapLayerBase::Unload() { Map::Current().RemoveMapLayer(Map::Current().GetMapLayerIndex(this)); }

void MapLayerBase::OnDestroy() {
    // Reset `view_` and `data_` only after the view's `OnDestroy`, because listeners may use the layer while its
    // objects are removed.
    if (view_) view_->OnDestroy();
    view_.reset();
    if (!data_) return;
    // Actions are looked up by the address of the data, so they are removed while the data still
    // exists.
    Map::Current().frameActionManager().RemoveActionsOf(data_.get());
    // `data_` is already null while the object is destroyed, so a repeated `OnDestroy` does
    // nothing. The temporary pointer keeps the object alive until the call returns.
    Map::Current().DestroyObject(std::exchange(data_, nullptr).get());
}

bool MapLayerBase::UpdateViewport(const Rect& newViewport, float newCameraZoom) {
    // The data goes first because it determines the LOD. The view is told about the zoom only if
    // the LOD has changed.
    const bool lodChanged = GetLayerData().UpdateViewport(newViewport, newCameraZoom);
    if (lodChanged) GetLayerView().SetZoom(newCameraZoom, lodChanged);
    return lodChanged;
}

MapLayerData& MapLayerBase::GetLayerData() const { return LoadedPart(data_.get()); }
MapLayerView& MapLayerBase::GetLayerView() const { return LoadedPart(view_.get()); }

}  // namespace Qelt::Map
