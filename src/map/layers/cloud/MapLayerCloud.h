#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/cloud/MapCloud.h"

namespace Qelt::Map {

/// Every second or two, a cloud in front of the camera or, while that is low, a shadow on the ground. It has no record
/// in the map file, and so is a wrapper without a layer.
class MapLayerCloud final : public MapLayer {
public:
    /// Below this zoom, new clouds are shadows on the ground.
    static constexpr float ENABLE_LAYER_ZOOM_MIN = 1.5f;
    /// From this zoom on the layer is off, and its clouds wait.
    static constexpr float ENABLE_LAYER_ZOOM_MAX = 5;

    using MapLayer::MapLayer;

    /// A layer that is switched off stays so at every zoom.
    void SetLayerEnable(bool enable) override;
    bool Load(const config::MapLayerData* /*layerData*/) override { return true; }
    void Unload() override { ClearObjects(); }
    void SetLookAtPosition(Vector3 /*pos*/) override {}
    void SetZoom(float zoom) override;
    int GetCurrentLOD() const override { return 0; }
    void Update() override;

    /// If the template does not load, the layer is off until the zoom changes.
    void CreateCloud(bool isShadow);
    /// Anywhere in the camera's view, a little way in front of it.
    static Vector3 CalcCloudPosDynamic();
    /// Anywhere over the ground that is seen.
    static Vector3 CalcCloudPosStatic(float height);
    /// Shifts the clouds, but not the shadows, towards the middle of the screen.
    void FeatureCloud(float deltaZoom);
    void RemoveEnd();
    void ClearObjects();

private:
    void RemoveWhere(bool (*goes)(const MapCloud& cloud));

    std::vector<Ref<MapCloud>> clouds_;
    std::vector<Ref<MapCloud>> shadows_;
    bool isWanted_ = true;
    float createTimer_ = 0;
};

}  // namespace Qelt::Map
