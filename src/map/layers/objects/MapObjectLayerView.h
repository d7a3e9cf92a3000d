#pragma once

#include <functional>
#include <map>

#include "map/layers/MapLayerView.h"
#include "map/layers/objects/MapObjectView.h"

namespace Qelt::Map {

/// The view of a layer whose objects each have a view of their own, from the first time that they are shown.
class MapObjectLayerView : public MapLayerView {
public:
    MapObjectLayerView(MapLayerData& layerData, bool loadsLater);

    /// Null if the object has never been shown.
    MapObjectView* GetObjectView(int id) const;
    const auto& allViews() const { return views_; }
    /// The views of active records.
    const auto& visibleViews() const { return visibleViews_; }
    int ShownCount() const override;

    void AddObjectView(MapObjectData& data) { ShowObject(data, layerData().currentLOD()); }
    bool RemoveObjectView(int id);
    virtual void ShowObject(MapObjectData& obj, int lod);
    virtual void HideObject(MapObjectData& obj, int lod);
    void AddVisibleView(MapObjectView& view) { visibleViews_[view.objectDataID()] = &view; }
    void RemoveVisibleView(const MapObjectView& view) { visibleViews_.erase(view.objectDataID()); }
    /// Tells the map that this scene object does not stand for the view any more.
    void OnViewUnload(const MapObjectView& view, Ref<SceneObject> object);

    // For the data's callbacks.
    void OnObjectActiveStateChange(MapObjectData& data, int lod);
    void OnObjectScaleChange(MapObjectData& data);

    void SetZoom(float zoom, bool lodChanged) override;
    void ReloadVisibleViews() override;
    void OnDestroy() override;

protected:
    /// Makes the view with its model.
    virtual std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) = 0;
    virtual void RemoveObjectInternal(MapObjectView& view) { view.OnDestroy(); }

    /// Changes the view, then tells the map if the scene object went with that. Whoever hears of it may remove the
    /// view.
    void ChangeView(MapObjectView& view, const std::function<void(MapObjectView&)>& change);
    /// Gives the view a new model.
    void RefreshView(MapObjectView& view);
    /// Visits the views of a table that are still in it at their turn.
    template <class Views>
    void ForEachView(const Views& views, const std::function<void(MapObjectView&)>& visit) const {
        std::vector<int> ids;
        for (const auto& [id, view] : views) ids.push_back(id);
        for (const int id : ids) {
            if (views.contains(id)) visit(*GetObjectView(id));
        }
    }

    /// A new view of that class with its model, for `CreateObjectView` to return.
    template <class View>
    std::unique_ptr<MapObjectView> CreateWithModel(MapObjectData& data) {
        auto view = std::make_unique<View>(data, *this);
        view->CreateModel(layerData().currentLOD());
        return view;
    }

private:
    void OnObjectTransformChange(const GameMessage& message);

    std::unordered_map<int, std::unique_ptr<MapObjectView>> views_;
    std::map<int, MapObjectView*> visibleViews_;
};

class ModelLayerView : public MapObjectLayerView {
public:
    using MapObjectLayerView::MapObjectLayerView;

    /// Gives the record's view a new model, of the kind that the record's flags now ask for.
    void SwitchModel(const MapObjectData& data);

    // For a host's own views.
    virtual void SetLookAtPosition(Vector3 /*position*/) {}
    virtual void HideOverlappedObject(std::string_view /*objectType*/, Vector3 /*center*/, float /*radius*/) {}

protected:
    std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;
};

}  // namespace Qelt::Map
