#pragma once

#include "map/file/LayerRecords.h"
#include "map/hosts/MapHost.h"

namespace Qelt::Map {

/// Hosts the ground alone, without `MapMgr`: the least that a host of its own must do.
class MapModule final : public MapHost {
public:
    static constexpr char kRootTemplate[] = "Assets/MapEditor/Res/MapRoot.prefab";

    void LoadMap() override;
    void UpdateMap() override;
    void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) override;

    /// A layer other than the ground is only logged.
    void CreateMapLayer(const config::MapLayerData& layerData);
    void SetLookAtPosition(float posX, float posY, float cameraHeight);
    /// The layers hear of the zoom with the next change of the look-at point.
    void SetZoom(float zoom);
};

}  // namespace Qelt::Map
