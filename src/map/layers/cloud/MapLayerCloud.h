#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/cloud/MapCloud.h"

namespace Qelt::Map {

/// Creates a cloud in front of the camera every 1 to 2 seconds. If the camera is low, creates a shadow on the ground
/// instead. Map files have no record for clouds, so this class is not a `LayerWrapper`.
class MapLayerCloud final : public MapLayer {
public:
    /// Below this zoom, new clouds are shadows on the ground.
    static constexpr float ENABLE_LAYER_ZOOM_MIN = 1.5f;
    /// From this zoom on, the layer is disabled.
    static constexpr float ENABLE_LAYER_ZOOM_MAX = 5;

    using MapLayer::MapLayer;

    /// If this function has disabled the layer, a change of the zoom does not enable it again.
    void SetLayerEnable(bool enable) override;
    bool Load(const config::MapLayerData* /*layerData*/) override { return true; }
    void Unload() override { ClearObjects(); }
    void SetLookAtPosition(Vector3 /*pos*/) override {}
    void SetZoom(float zoom) override;
    int GetCurrentLOD() const override { return 0; }
    void Update() override;

    /// If the template cannot be loaded, disables the layer until the zoom changes.
    void CreateCloud(bool isShadow);
    /// Returns a random position in the camera's view, near the camera.
    static Vector3 CalcCloudPosDynamic();
    /// Returns a random position at this height above the visible ground.
    static Vector3 CalcCloudPosStatic(float height);
    /// Moves the clouds, but not the shadows, towards the centre of the screen, or away from it if `deltaZoom` is
    /// negative.
    void FeatureCloud(float deltaZoom);
    void RemoveEnd();
    void ClearObjects();

private:
    void RemoveWhere(bool (*isUnwanted)(const MapCloud& cloud));

    std::vector<Ref<MapCloud>> clouds_;
    std::vector<Ref<MapCloud>> shadows_;
    bool isWanted_ = true;
    float createTimer_ = 0;
};

}  // namespace Qelt::Map
