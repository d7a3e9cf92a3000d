/*
 * Builds the river layer on a quadtree of objects and lowers shader detail to match the layer's
 * LOD. `RiverView` applies the limit when a model becomes ready and again when the LOD changes.
 */
#include "map/layers/river/RiverLayer.h"

#include "engine/graphics/MeshRenderer.h"
#include "map/layers/objects/QuadTreeObjectLayerData.h"

namespace Qelt::Map {

void RiverView::SetZoom(float newZoom, bool lodChanged) {
    ModelView::SetZoom(newZoom, lodChanged);
    // A view without a transform is skipped here; `OnModelReady` applies the limit once there is a
    // model.
    if (lodChanged && transform()) LimitDetail(*model());
}

void RiverView::OnModelReady(ModelBase& model) {
    ModelView::OnModelReady(model);
    LimitDetail(model);
}

void RiverView::LimitDetail(const ModelBase& model) const {
    MapLayerData& layer = layerView().layerData();
    const MapLayerLODConfig::LOD* level = layer.lodConfig() ? layer.lodConfig()->Find(layer.currentLOD()) : nullptr;
    const Ref<MeshRenderer> renderer = model.gameObject()->GetComponent<MeshRenderer>();
    // A `shaderLOD` of 0 means no change, so the shader keeps its present limit.
    if (!level || level->shaderLOD == 0 || !renderer || !renderer->SharedMaterial()) return;
    if (const Ref<Shader> shader = renderer->SharedMaterial()->GetShader()) shader->SetDetailLimit(level->shaderLOD);
}

void RiverLayer::Build(const config::MapLayerData& record) {
    Expect<config::RiverLayerData>(record);
    auto& data = MakeData<QuadTreeObjectLayerData>(LayerSetup::Of(record));
    data.ReportTo(MakeView<RiverLayerView>(data, /*loadsLater=*/true));
    data.LoadObjects(record);
}

}  // namespace Qelt::Map
