#pragma once

#include "engine/object/CallbackList.h"
#include "map/layers/MapLayer.h"

namespace Qelt::Map {

class LODLayerData final : public MapLayerData {
public:
    using MapLayerData::MapLayerData;

    bool UpdateViewport(const Rect& /*newViewport*/, float newZoom) override { return SetZoom(newZoom); }
    void RefreshObjectsInViewport() override {}
    bool Contains(int /*objectID*/) const override { return false; }
};

/// A layer without objects. Its LOD is the LOD of the whole map.
class LODLayer final : public LayerOf<LODLayerData, DummyLayerView> {
public:
    bool active() const override { return true; }

private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerLOD final : public WrapperOf<LODLayer> {
public:
    MapLayerLOD(std::string name, Ref<SceneObject> layerRootNode)
        : WrapperOf(std::move(name), layerRootNode, {.startsDirty = true, .lodWithoutLayer = 0}) {}

    /// Arguments: the new LOD and the camera's height.
    CallbackList<int, float> OnLODChanged;

    int GetLODFromCameraHeight(float height) const;

private:
    void UpdateLayer() override;
};

}  // namespace Qelt::Map
