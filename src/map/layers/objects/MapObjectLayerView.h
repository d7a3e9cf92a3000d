#pragma once

#include <functional>
#include <map>

#include "map/layers/MapLayerView.h"
#include "map/layers/objects/MapObjectView.h"

namespace Qelt::Map {

/// The view of a layer whose objects have their own views. An object from the map file gets its view when the object is
/// first shown.
class MapObjectLayerView : public MapLayerView {
public:
    MapObjectLayerView(MapLayerData& layerData, bool loadsLater);

    /// Returns null if the object has no view.
    MapObjectView* GetObjectView(int id) const;
    const auto& allViews() const { return views_; }
    /// The views of active objects.
    const auto& visibleViews() const { return visibleViews_; }
    int ShownCount() const override;

    void AddObjectView(MapObjectData& data) { ShowObject(data, layerData().currentLOD()); }
    bool RemoveObjectView(int id);
    virtual void ShowObject(MapObjectData& obj, int lod);
    virtual void HideObject(MapObjectData& obj, int lod);
    void AddVisibleView(MapObjectView& view) { visibleViews_[view.objectDataID()] = &view; }
    void RemoveVisibleView(const MapObjectView& view) { visibleViews_.erase(view.objectDataID()); }
    /// Notifies the map that the view no longer uses this scene object.
    void OnViewUnload(const MapObjectView& view, Ref<SceneObject> object);

    // Callbacks of the layer's data.

    void OnObjectActiveStateChange(MapObjectData& data, int lod);
    void OnObjectScaleChange(MapObjectData& data);

    void SetZoom(float zoom, bool lodChanged) override;
    void ReloadVisibleViews() override;
    void OnDestroy() override;

protected:
    /// Creates the view and its model.
    virtual std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) = 0;
    virtual void RemoveObjectInternal(MapObjectView& view) { view.OnDestroy(); }

    /// Calls `change`. Notifies the map if the view no longer has its previous scene object. A listener or a component
    /// of the model may remove the view.
    void ChangeView(MapObjectView& view, const std::function<void(MapObjectView&)>& change);
    /// Creates the view's model again.
    void RefreshView(MapObjectView& view);
    /// Calls `visit` for each of the views. Skips views that were removed during the loop.
    template <class Views>
    void ForEachView(const Views& views, const std::function<void(MapObjectView&)>& visit) const {
        std::vector<int> ids;
        for (const auto& [id, view] : views) ids.push_back(id);
        for (const int id : ids) {
            if (views.contains(id)) visit(*GetObjectView(id));
        }
    }

    /// Creates a `View` with its model. Used by implementations of `CreateObjectView`.
    template <class View>
    std::shared_ptr<MapObjectView> CreateWithModel(MapObjectData& data) {
        auto view = std::make_shared<View>(data, *this);
        view->CreateModel(layerData().currentLOD());
        return view;
    }

private:
    void OnObjectTransformChange(const GameMessage& message);

    std::unordered_map<int, std::shared_ptr<MapObjectView>> views_;
    std::map<int, MapObjectView*> visibleViews_;
};

class ModelLayerView : public MapObjectLayerView {
public:
    using MapObjectLayerView::MapObjectLayerView;

    /// Creates the view's model again. Call this after changing the record's flag `kUseRenderTextureModel`.
    void SwitchModel(const MapObjectData& data);

    // The map never calls these functions. A program that uses the map may override and call them.

    virtual void SetLookAtPosition(Vector3 /*position*/) {}
    virtual void HideOverlappedObject(std::string_view /*objectType*/, Vector3 /*center*/, float /*radius*/) {}

protected:
    std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;
};

}  // namespace Qelt::Map
