#pragma once

#include "map/layers/MapLayerBase.h"

namespace Qelt::Map {

/// What `MapMgr` holds for each name of a layer. Moves of the camera only mark it, and it passes them on once a frame.
class MapLayer {
public:
    /// Its node is the descendant of `layerRootNode` that has its name.
    MapLayer(std::string name, Ref<SceneObject> layerRootNode);
    virtual ~MapLayer() = default;

    std::string LayerName;
    bool DirtyFlag = false;

    /// Whether its node is seen; false without one.
    virtual bool LayerEnable() const { return layerNode_ && layerNode_->ActiveInHierarchy(); }
    virtual void SetLayerEnable(bool enable);

    /// The record is null if the file has none of that name.
    virtual bool Load(const config::MapLayerData* layerData) = 0;
    virtual void Unload() = 0;
    virtual void SetLookAtPosition(Vector3 /*pos*/) { DirtyFlag = true; }
    virtual void SetZoom(float /*v*/) { DirtyFlag = true; }
    /// -1 for none.
    virtual int GetCurrentLOD() const = 0;
    virtual void Update() {}

protected:
    Ref<SceneObject> layerNode() const { return layerNode_; }

private:
    Ref<SceneObject> layerNode_;
};

/// A `MapLayer` around one of the map's layers. Without a record, or with one that the layer refuses, it has no layer
/// and does nothing.
class LayerWrapper : public MapLayer {
public:
    bool Load(const config::MapLayerData* layerData) override;
    void Unload() override;
    int GetCurrentLOD() const override;
    void Update() override;

    /// Null while the wrapper has no layer.
    MapLayerBase* Layer() const { return layer_.lock().get(); }

protected:
    struct Habits {
        /// Whether it updates after loading even if the camera has not moved.
        bool startsDirty = false;
        int lodWithoutLayer = -1;
    };

    LayerWrapper(std::string name, Ref<SceneObject> layerRootNode, Habits habits)
        : MapLayer(std::move(name), layerRootNode), habits_(habits) {}

    virtual std::shared_ptr<MapLayerBase> CreateLayer() const = 0;
    /// Called in a frame in which the camera has moved, if there is a layer.
    virtual void UpdateLayer() { PassViewport(); }

    /// True if the layer's LOD has changed.
    bool PassViewport();
    /// Whether the camera was above that height both before and after its latest move.
    static bool StaysAbove(float height);
    /// Whether the map's zoom differs from what it was when this last said so.
    bool TakeZoomChange();

private:
    Habits habits_;
    std::weak_ptr<MapLayerBase> layer_;
    float currentZoom_ = 0;
};

template <std::derived_from<MapLayerBase> Implementation>
class WrapperOf : public LayerWrapper {
public:
    WrapperOf(std::string name, Ref<SceneObject> layerRootNode) : WrapperOf(std::move(name), layerRootNode, Habits()) {}

    Implementation* Layer() const { return static_cast<Implementation*>(LayerWrapper::Layer()); }

protected:
    WrapperOf(std::string name, Ref<SceneObject> layerRootNode, Habits habits)
        : LayerWrapper(std::move(name), layerRootNode, habits) {}

private:
    std::shared_ptr<MapLayerBase> CreateLayer() const final { return std::make_shared<Implementation>(); }
};

}  // namespace Qelt::Map
