#pragma once

#include "map/layers/MapLayerView.h"

namespace Qelt::Map {

/// A layer of the map. Its data decides which objects are visible, and its view shows them. Derived classes create
/// both:
///
///     void LODLayer::Build(const config::MapLayerData& record) {
///         Expect<config::LODLayerData>(record);
///         MakeView<DummyLayerView>(MakeData<LODLayerData>(LayerSetup::Of(record)), /*loadsLater=*/false);
///     }
///
/// Must be created by `std::make_shared`. The map owns a loaded layer. Most functions throw if the layer is not loaded.
class MapLayerBase : public std::enable_shared_from_this<MapLayerBase> {
public:
    virtual ~MapLayerBase() = default;

    /// Creates the data and the view, and adds the layer to the current map. If the record is invalid, logs an error
    /// and returns false.
    bool Load(const config::MapLayerData& layerData);
    void Unload();
    /// Destroys the view and the data, and removes the layer's queued actions. Called when the map removes the layer,
    /// and when `Load` fails.
    virtual void OnDestroy();

    /// Returns true if the LOD has changed.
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
    /// Creates the data and the view. `Load` has already checked that all numbers are finite and the tiles have a size.
    /// Throws if the layer cannot be created from the record.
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

    /// Logs one error with the number of objects that have no template. Does nothing if `objectCount` is 0.
    void ReportUnknownTemplates(int64_t objectCount) const;

private:
    std::shared_ptr<MapLayerData> data_;
    std::unique_ptr<MapLayerView> view_;
};

template <class Data, class View, class Base = MapLayerBase>
class LayerOf : public Base {
public:
    Data& layerData() const { return static_cast<Data&>(this->GetLayerData()); }
    View& layerView() const { return static_cast<View&>(this->GetLayerView()); }
};

}  // namespace Qelt::Map
