#pragma once

#include "map/file/LayerRecords.h"
#include "map/hosts/MapHost.h"

namespace Qelt::Map {

/// Only the ground, without the facade: the least that a host of its own must do. It takes keys but no touches.
class MapModule final : public MapHost {
public:
    static constexpr char kRootTemplate[] = "Assets/MapEditor/Res/MapRoot.prefab";

    void LoadMap() override;
    void UpdateMap() override;
    void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) override;

    /// Any other than the ground is only logged.
    void CreateMapLayer(const config::MapLayerData& layerData);
    void SetLookAtPosition(float posX, float posY, float cameraHeight);
    /// The layers hear of it with the next change of the look-at point.
    void SetZoom(float zoom);
};

}  // namespace Qelt::Map
