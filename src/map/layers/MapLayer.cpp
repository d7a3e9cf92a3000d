/*
 * Connects the layers of the map manager to the implementations that do the work. A wrapper
 * creates its implementation in `Load` but keeps only a weak pointer, because the map owns the
 * loaded layer. Once the map drops it, updates do nothing and the LOD falls back to the one in the
 * options.
 */
#include "map/layers/MapLayer.h"

#include "core/toolbox/CommonScene.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

MapLayer::MapLayer(std::string name, Ref<SceneObject> layerRootNode)
    : LayerName(std::move(name)),
      layerNode_(layerRootNode ? Common::FindObjInChild(*layerRootNode, LayerName) : nullptr) {}

void MapLayer::SetLayerEnable(bool enable) {
    if (layerNode_) layerNode_->SetActive(enable);
}

bool LayerWrapper::Load(const config::MapLayerData* layerData) {
    if (options_.startsDirty) DirtyFlag = true;
    if (!layerData) return true;
    const std::shared_ptr<MapLayerBase> layer = CreateLayer();
    // If loading fails, `layer_` is left alone and the local pointer frees the new layer. The
    // result is still true, so a rejected record does not count as a failure for the caller.
    if (layer->Load(*layerData)) layer_ = layer;
    return true;
}

void LayerWrapper::Unload() {
    // `layer_` is emptied first, so `Layer()` already returns null while the unload runs. The
    // locked pointer keeps the object alive until `Unload` returns.
    if (const std::shared_ptr<MapLayerBase> layer = std::exchange(layer_, {}).lock()) layer->Unload();
}

int LayerWrapper::GetCurrentLOD() const { return Layer() ? Layer()->GetCurrentLOD() : options_.lodWithoutLayer; }

void LayerWrapper::Update() {
    // The flag is cleared before the work, so a change reported during `UpdateLayer` is handled in
    // the next frame. It is also cleared if there is no layer.
    if (std::exchange(DirtyFlag, false) && Layer()) UpdateLayer();
}

bool LayerWrapper::PassViewport() {
    return Layer()->UpdateViewport(Map::Current().viewport(), Map::Current().GetZoom());
}

bool LayerWrapper::StaysAbove(float height) {
    return CameraRig::Get().currentHeight > height && CameraRig::Get().lastHeight > height;
}

bool LayerWrapper::ConsumeZoomChange() {
    const float zoom = Map::Current().GetZoom();
    // `currentZoom_` starts at 0, so the first call reports a change unless the zoom is about 0.
    if (Maths::Approximately(zoom, currentZoom_)) return false;
    currentZoom_ = zoom;
    return true;
}

}  // namespace Qelt::Map
