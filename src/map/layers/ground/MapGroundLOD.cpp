/*
 * Converts each zoom change of the map to a camera height and sends it through the tiling curve
 * into the ground's shared material, while the component is enabled.
 */
#include "map/layers/ground/MapGroundLOD.h"

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Material.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

REGISTER_TYPE(TextureTilingConfig);
REGISTER_TYPE(MapGroundLOD);

void MapGroundLOD::Describe(Fields& fields) {
    fields.Field("textureTiling", &MapGroundLOD::textureTiling);
    fields.Field("mRenderer", &MapGroundLOD::renderer_);
}

void MapGroundLOD::UpdateLOD(float zoom) {
    if (!textureTiling || !renderer_ || !renderer_->SharedMaterial()) return;
    const float height = Map::Current().CalculateCameraHeightFromZoom(zoom);
    // The value lands in the shared material, so every renderer using that material gets the new
    // tiling.
    renderer_->SharedMaterial()->SetFloat("_Tiling", textureTiling->GetValue(height));
}

void MapGroundLOD::WhenEnabled() {
    // Without a current map there is no subscription, and nothing retries until the component is
    // enabled again.
    if (Map* map = Map::currentMap()) map->ZoomChangeEvent.Add(Bind(this, &MapGroundLOD::UpdateLOD));
    if (!renderer_) renderer_ = Owner().GetComponentBelow<Renderer>(Among::Active);
}

void MapGroundLOD::WhenDisabled() {
    if (Map* map = Map::currentMap()) map->ZoomChangeEvent.Remove(Bind(this, &MapGroundLOD::UpdateLOD));
}

}  // namespace Qelt::Map
