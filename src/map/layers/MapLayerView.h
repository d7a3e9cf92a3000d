#pragma once

#include "engine/scene/SceneObject.h"
#include "map/layers/MapLayerData.h"

namespace Qelt::Map {

/// The half of a layer that stands in the scene, under the active object of the layer's name. If there is none, it
/// makes one under the map's root. The data outlives it.
class MapLayerView : public Object {
public:
    MapLayerView(MapLayerData& layerData, bool loadsLater);

    /// Whether its models come through the map's loading queue.
    bool asyncLoading;

    Ref<SceneObject> root() const { return root_; }
    MapLayerData& layerData() const { return layerData_; }
    const std::string& name() const { return layerData_.name(); }
    /// The root's own switch.
    bool active() const { return root_ && root_->IsActiveItself(); }
    void SetActive(bool active) { root_->SetActive(active); }
    /// How many objects it has in the scene.
    virtual int ShownCount() const { return 0; }

    virtual void SetViewSize(float /*newViewWidth*/, float /*newViewHeight*/) {}
    virtual void SetZoom(float /*zoom*/, bool /*lodChanged*/) {}
    /// Called when a template has come to show something else.
    virtual void ReloadVisibleViews() {}
    /// The root stays, except in editor mode.
    virtual void OnDestroy();

private:
    MapLayerData& layerData_;
    Ref<SceneObject> root_;
};

/// For a layer that shows nothing.
class DummyLayerView final : public MapLayerView {
public:
    using MapLayerView::MapLayerView;
};

}  // namespace Qelt::Map
