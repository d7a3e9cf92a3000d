/*
 * Builds the layer that holds no objects and uses it to turn viewport changes into an LOD for
 * listeners.
 */
#include "map/layers/lod/LODLayer.h"

#include "map/kernel/CameraRig.h"

namespace Qelt::Map {

void LODLayer::Build(const config::MapLayerData& record) {
    Expect<config::LODLayerData>(record);
    MakeView<DummyLayerView>(MakeData<LODLayerData>(LayerSetup::Of(record)), /*loadsLater=*/false);
}

// Answers 0 as long as there is no layer.
int MapLayerLOD::GetLODFromCameraHeight(float height) const {
    return Layer() ? Layer()->layerData().GetLODFromCameraHeight(height) : 0;
}

void MapLayerLOD::UpdateLayer() {
    if (PassViewport()) OnLODChanged.Invoke(GetCurrentLOD(), CameraRig::Get().currentHeight);
}

}  // namespace Qelt::Map
