#pragma once

#include "map/models/MapObjectData.h"
#include "map/models/Models.h"

namespace Qelt::Map {

class MapLayerView;

class MapObjectViewBase {
public:
    virtual ~MapObjectViewBase() = default;
    virtual void OnDestroy() = 0;
};

/// Owns the model of one record. `Map::GetMapObjectView` returns the view until `OnDestroy` is called.
class MapObjectView : public MapObjectViewBase, public std::enable_shared_from_this<MapObjectView> {
public:
    MapObjectView(MapObjectData& data, MapLayerView& layerView);
    MapObjectView(const MapObjectView&) = delete;

    int objectDataID() const { return data_->id(); }
    MapObjectData& data() const { return *data_; }
    MapLayerView& layerView() const { return layerView_; }
    ModelBase* model() const { return model_.get(); }
    /// The model's scene object, or null.
    Ref<SceneObject> transform() const { return model_ ? model_->gameObject() : nullptr; }
    bool active() const { return model_ && model_->active(); }

    /// Destroys the present model, cancels its loading and creates a new one. The new model has the record's placement,
    /// and its parent is the layer's root.
    virtual void CreateModel(int newLOD);
    virtual void Refresh(int lod) { CreateModel(lod); }
    /// Sets the model. If the record is inactive, uses a new model from `CreateModelInternal` instead, usually a
    /// placeholder.
    void SetModel(Model model);
    void DestroyModelImpl() { model_.reset(); }

    // `SetPosition`, `SetRotation` and `SetScale` do nothing if there is no scene object.

    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    virtual void SetScale(Vector3 scale);
    virtual void SetActive(bool active);

    virtual void SetZoom(float newZoom, bool lodChanged) = 0;
    /// Destroys the model and cancels its loading.
    void OnDestroy() override;

protected:
    virtual Model CreateModelInternal(int newLOD) = 0;

private:
    std::shared_ptr<MapObjectData> data_;
    MapLayerView& layerView_;
    Model model_;
};

}  // namespace Qelt::Map
