#pragma once

#include "engine/scene/SceneObject.h"
#include "map/layers/MapLayerData.h"

namespace Qelt::Map {

/// Shows the objects of a layer as children of `root`. If there is an active scene object with the layer's name, the
/// constructor uses that object as the root. Otherwise it creates a root under the map's root. The layer's data must
/// outlive the view.
class MapLayerView : public Object {
public:
    MapLayerView(MapLayerData& layerData, bool loadsLater);

    /// If true, a rail segment loads its model through the map's loading queue, unless the pool has an unused model.
    /// Other views ignore this value.
    bool asyncLoading;

    Ref<SceneObject> root() const { return root_; }
    MapLayerData& layerData() const { return layerData_; }
    const std::string& name() const { return layerData_.name(); }
    /// True if the root itself is active, even if one of its parents is inactive.
    bool active() const { return root_ && root_->IsActiveItself(); }
    void SetActive(bool active) { root_->SetActive(active); }
    virtual int ShownCount() const { return 0; }

    virtual void SetViewSize(float /*newViewWidth*/, float /*newViewHeight*/) {}
    virtual void SetZoom(float /*zoom*/, bool /*lodChanged*/) {}
    /// Called when the prefab of a template has changed.
    virtual void ReloadVisibleViews() {}
    /// Destroys the root only in editor mode.
    virtual void OnDestroy();

private:
    MapLayerData& layerData_;
    Ref<SceneObject> root_;
};

/// The view of a layer without visible objects.
class DummyLayerView final : public MapLayerView {
public:
    using MapLayerView::MapLayerView;
};

}  // namespace Qelt::Map
