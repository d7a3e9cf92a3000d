#pragma once

#include "map/file/LayerRecords.h"
#include "map/hosts/MapHost.h"

namespace Qelt::Map {

/// A minimal example of a host. Loads only the ground, and does not load the map through `MapMgr`.
class MapModule final : public MapHost {
public:
    static constexpr char kRootTemplate[] = "Assets/MapEditor/Res/MapRoot.prefab";

    void LoadMap() override;
    void UpdateMap() override;
    void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) override;

    /// Creates the ground layer. For any other layer, only logs the layer's name.
    void CreateMapLayer(const config::MapLayerData& layerData);
    void SetLookAtPosition(float posX, float posY, float cameraHeight);
    /// Sets the map's zoom. The layers receive the new zoom at the next movement of the viewport.
    void SetZoom(float zoom);
};

}  // namespace Qelt::Map
