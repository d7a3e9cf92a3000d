#pragma once

#include "map/layers/MapLayerView.h"

namespace Qelt::Map {

/// One layer of the map: a data half that decides what is shown and a view half that shows it. A kind of layer only
/// says how the two are built:
///
///     void LODLayer::Build(const config::MapLayerData& record) {
///         Expect<config::LODLayerData>(record);
///         MakeView<DummyLayerView>(MakeData<LODLayerData>(LayerSetup::Of(record)), /*loadsLater=*/false);
///     }
///
/// It is made by `std::make_shared`, and belongs to the map once it is loaded. Asking one that is not loaded throws.
class MapLayerBase : public std::enable_shared_from_this<MapLayerBase> {
public:
    virtual ~MapLayerBase() = default;

    /// Builds the layer and adds it to the current map. A record of another kind, or one that makes no sense, is logged
    /// and leaves nothing behind.
    bool Load(const config::MapLayerData& layerData);
    /// Has the map remove it.
    void Unload();
    /// Called by the map. The layer's queued actions go with it.
    virtual void OnDestroy();

    /// True if the LOD has changed.
    virtual bool UpdateViewport(const Rect& newViewport, float newCameraZoom);
    void RefreshObjectsInViewport() { GetLayerData().RefreshObjectsInViewport(); }

    MapLayerData& GetLayerData() const;
    MapLayerView& GetLayerView() const;

    int id() const { return GetLayerData().id(); }
    const std::string& name() const { return GetLayerData().name(); }
    bool Contains(int objectID) const { return GetLayerData().Contains(objectID); }
    int GetCurrentLOD() const { return GetLayerData().currentLOD(); }
    int lodCount() const { return GetLayerData().lodCount(); }
    GridType gridType() const { return GetLayerData().gridType(); }
    int horizontalTileCount() const { return GetLayerData().horizontalTileCount(); }
    int verticalTileCount() const { return GetLayerData().verticalTileCount(); }
    float tileWidth() const { return GetLayerData().tileWidth(); }
    float tileHeight() const { return GetLayerData().tileHeight(); }
    Vector3 layerOffset() const { return GetLayerData().layerOffset(); }
    float GetTotalWidth() const { return GetLayerData().GetLayerWidthInMeter(); }
    float GetTotalHeight() const { return GetLayerData().GetLayerHeightInMeter(); }

    Vector2Int FromWorldPositionToCoordinate(Vector3 position) const {
        return GetLayerData().FromWorldPositionToCoordinate(position);
    }
    Vector2Int FromScreenToCoordinate(Vector2 screenPos, const Camera& camera) const {
        return GetLayerData().FromScreenToCoordinate(screenPos, camera);
    }
    Vector3 FromCoordinateToWorldPosition(int x, int y) const {
        return GetLayerData().FromCoordinateToWorldPosition(x, y);
    }
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y) const {
        return GetLayerData().FromCoordinateToWorldPositionCenter(x, y);
    }
    Vector3 FromCoordinateToWorldPositionCenter(int x, int y, int width, int height) const {
        return GetLayerData().FromCoordinateToWorldPositionCenter(x, y, width, height);
    }

    virtual bool active() const { return GetLayerView().active(); }
    Ref<SceneObject> gameObject() const { return GetLayerView().root(); }
    bool asyncLoading() const { return GetLayerView().asyncLoading; }
    void SetAsyncLoading(bool later) { GetLayerView().asyncLoading = later; }

protected:
    /// Makes data and view. The record's numbers are finite and its tiles have a size; throws at anything else that is
    /// wrong with it.
    virtual void Build(const config::MapLayerData& record) = 0;

    template <class Record>
    static const Record& Expect(const config::MapLayerData& record) {
        const auto* expected = dynamic_cast<const Record*>(&record);
        return expected ? *expected : throw std::runtime_error("its record is of another kind");
    }

    template <class Data, class... Arguments>
    Data& MakeData(Arguments&&... arguments) {
        data_ = BaseObject::Create<Data>(std::forward<Arguments>(arguments)...);
        return static_cast<Data&>(*data_);
    }

    template <class View, class... Arguments>
    View& MakeView(Arguments&&... arguments) {
        view_ = std::make_unique<View>(std::forward<Arguments>(arguments)...);
        return static_cast<View&>(*view_);
    }

    /// One line for all of a layer's objects that have no template.
    void ReportUnknownTemplates(int64_t objectCount) const;

private:
    std::shared_ptr<MapLayerData> data_;
    std::unique_ptr<MapLayerView> view_;
};

/// A layer whose halves are of these classes.
template <class Data, class View, class Base = MapLayerBase>
class LayerOf : public Base {
public:
    Data& layerData() const { return static_cast<Data&>(this->GetLayerData()); }
    View& layerView() const { return static_cast<View&>(this->GetLayerView()); }
};

}  // namespace Qelt::Map
