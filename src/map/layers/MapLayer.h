#pragma once

#include "map/layers/MapLayerBase.h"

namespace Qelt::Map {

/// The base of the layers that `MapMgr` owns. `MapMgr` calls `Update` once a frame. By default, camera moves only set
/// `DirtyFlag`, so that the next `Update` does the work.
class MapLayer {
public:
    /// The layer's scene node is the descendant of `layerRootNode` with the layer's name.
    MapLayer(std::string name, Ref<SceneObject> layerRootNode);
    virtual ~MapLayer() = default;

    std::string LayerName;
    bool DirtyFlag = false;

    /// True if the layer has a node and the node is active in the hierarchy.
    virtual bool LayerEnable() const { return layerNode_ && layerNode_->ActiveInHierarchy(); }
    virtual void SetLayerEnable(bool enable);

    /// `layerData` is null if the file has no record with the layer's name.
    virtual bool Load(const config::MapLayerData* layerData) = 0;
    virtual void Unload() = 0;
    virtual void SetLookAtPosition(Vector3 /*pos*/) { DirtyFlag = true; }
    virtual void SetZoom(float /*v*/) { DirtyFlag = true; }
    /// Some layers return -1 if they are not loaded.
    virtual int GetCurrentLOD() const = 0;
    virtual void Update() {}

protected:
    Ref<SceneObject> layerNode() const { return layerNode_; }

private:
    Ref<SceneObject> layerNode_;
};

/// A `MapLayer` that loads, updates and unloads a `MapLayerBase`. Without a valid record in the map file, there is no
/// `MapLayerBase`, and `Update` does nothing.
class LayerWrapper : public MapLayer {
public:
    bool Load(const config::MapLayerData* layerData) override;
    void Unload() override;
    int GetCurrentLOD() const override;
    void Update() override;

    MapLayerBase* Layer() const { return layer_.lock().get(); }

protected:
    struct Options {
        /// If true, the layer is updated after loading even if the camera has not moved.
        bool startsDirty = false;
        int lodWithoutLayer = -1;
    };

    LayerWrapper(std::string name, Ref<SceneObject> layerRootNode, Options options)
        : MapLayer(std::move(name), layerRootNode), options_(options) {}

    virtual std::shared_ptr<MapLayerBase> CreateLayer() const = 0;
    /// Called by `Update` if `DirtyFlag` was set and there is a `MapLayerBase`.
    virtual void UpdateLayer() { PassViewport(); }

    /// Updates the layer with the map's viewport and zoom. Returns true if the layer's LOD has changed.
    bool PassViewport();
    /// True if the camera was above this height both before and after its last move.
    static bool StaysAbove(float height);
    /// Returns true if the map's zoom has changed since the last call.
    bool ConsumeZoomChange();

private:
    Options options_;
    std::weak_ptr<MapLayerBase> layer_;
    float currentZoom_ = 0;
};

template <std::derived_from<MapLayerBase> Implementation>
class WrapperOf : public LayerWrapper {
public:
    WrapperOf(std::string name, Ref<SceneObject> layerRootNode)
        : WrapperOf(std::move(name), layerRootNode, Options()) {}

    Implementation* Layer() const { return static_cast<Implementation*>(LayerWrapper::Layer()); }

protected:
    WrapperOf(std::string name, Ref<SceneObject> layerRootNode, Options options)
        : LayerWrapper(std::move(name), layerRootNode, options) {}

private:
    std::shared_ptr<MapLayerBase> CreateLayer() const final { return std::make_shared<Implementation>(); }
};

}  // namespace Qelt::Map
