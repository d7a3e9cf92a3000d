/*
 * Sizes one building of a group and keeps its collision circle up to date. `Init` registers the
 * building with its manager, which then calls `UpdateCity` to renew scale, position and circle.
 * The circle comes last because it is derived from the other two. `Uninit` takes the building out
 * of the manager, after which `Init` can run again.
 */
#include "map/buildings/BuildingLODControl.h"

#include "base/FieldCodecs.h"
#include "engine/gizmos/GizmoPen.h"
#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

REGISTER_TYPE(BuildingLODControl);

void BuildingLODControl::Describe(Fields& fields) {
    BuildingControl::Describe(fields);
    fields.Field("increasedColliderRadius", &BuildingLODControl::increasedColliderRadius);
}

void BuildingLODControl::Init(Ref<BuildingLODManager> lodManager, float objectGridCount, float gridSize) {
    // The flag is also set when `lodManager` is null, so another call has no effect until
    // `Uninit`.
    if (std::exchange(inited_, true)) return;
    lodManager_ = lodManager;
    isVisible_ = true;
    gridSize_ = gridSize;
    if (objectGridCount != 0) this->objectGridCount = objectGridCount;
    currentColliderRadius_ = colliderRadius;
    if (!lodManager) return;

    FindParts();
    UpdatePosition();
    lodManager->AddCity(this);
    SetInitScale();
    UpdateCollider();
    maxColliderRadius_ = GetScaleAtHeight(GetCameraHeightRange().y);
}

void BuildingLODControl::Uninit() {
    inited_ = false;
    if (const auto manager = std::exchange(lodManager_, nullptr)) manager->RemoveCity(this);
    renderers_.clear();
    isVisible_ = true;
    collider_ = nullptr;
    slide_.reset();
    lastCameraHeight_ = 0;
}

void BuildingLODControl::UpdateCity() {
    UpdateScaleImpl();
    UpdatePosition();
    const float place = config && Map::currentMap() ? config->PlaceInBand(Map::Current().GetCameraHeight()) : 0;
    // With a radius of 2, an increase of 1 and a `place` of 0.5, this gives 2.5.
    currentColliderRadius_ = colliderRadius + place * increasedColliderRadius;
    UpdateCollider();
}

void BuildingLODControl::UpdatePosition() {
    if (slide_) slide_->Update();
}

void BuildingLODControl::UpdateCollider() {
    colliderCenter_ = Owner().Position() + colliderOffset * Owner().WorldScale().x;
    scaledColliderRadius_ = currentColliderRadius_ != 0 ? GrownColliderRadius() : colliderRadius;
}

float BuildingLODControl::scaledColliderRadius() const {
    // A stored 0 counts as not yet computed.
    return scaledColliderRadius_ != 0 ? scaledColliderRadius_ : GrownColliderRadius();
}

void BuildingLODControl::DrawGizmos(GizmoPen& pen) const {
    BuildingControl::DrawGizmos(pen);
    pen.WireSphere(Owner().Position(), objectResourceRadius, Color::Green());
}

float BuildingLODControl::GrownColliderRadius() const {
    // The radius applies at `prefabInitScale_`: 2.5 at a world scale of 3 and an initial scale of
    // 1.5 gives 5. An initial scale of 0 counts as 1.
    return currentColliderRadius_ * Owner().WorldScale().x / (prefabInitScale_ != 0 ? prefabInitScale_ : 1);
}

}  // namespace Qelt::Map
