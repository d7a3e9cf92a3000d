/*
 * Scales a resource building in proportion to the width of the camera's view, and records which
 * other buildings its collider circle overlaps. `Init` registers the building with the manager and
 * stores the scales for both ends of the height band. `GetScaleAtHeight` returns the stored scales
 * outside the band and computes the scale inside it. The collider must be updated after each
 * change of scale.
 */
#include "map/buildings/ResourceBuildingLODControl.h"

#include "map/buildings/BuildingLODManager.h"
#include "map/kernel/CameraRig.h"

namespace Qelt::Map {

REGISTER_TYPE(ResourceBuildingLODControl);

void ResourceBuildingLODControl::Init(Ref<BuildingLODManager> manager) {
    if (!manager) return;
    lodManager_ = manager;
    FindParts();
    manager->AddCity(this);
    SetInitScale();
    UpdateCollider();
    maxColliderRadius_ = maxScale_ = GetScaleAtHeight(GetCameraHeightRange().y);
    minScale_ = GetScaleAtHeight(GetCameraHeightRange().x);

    // The spot may have moved since an earlier `UnInit`, so its old overlaps may no longer hold.
    recorder_.ClearCollisionList();
    AddPassUpperHeightLimitEvent(Bind(this, &ResourceBuildingLODControl::ReachHigher));
    AddPassLowerHeightLimitEvent(Bind(this, &ResourceBuildingLODControl::ReachLower));
}

void ResourceBuildingLODControl::UnInit() {
    lodManager_ = nullptr;
    RemovePassUpperHeightLimitEvent(Bind(this, &ResourceBuildingLODControl::ReachHigher));
    RemovePassLowerHeightLimitEvent(Bind(this, &ResourceBuildingLODControl::ReachLower));
}

float ResourceBuildingLODControl::GetScaleAtHeight(float height) const {
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    // Do not cache these values, because they change when the window is resized.
    const float referenceWidth = config ? Utils::CalculateViewportWidth(config->cameraFovWhenScaleIsOne) : 0;
    const float referenceView = band ? referenceWidth * band->cameraHeightWhenScaleIsBaseScale : 0;
    // Keeps the present scale if there is no config or band. This also prevents a division by 0
    // and ensures that `band` is not null below.
    if (referenceView == 0) return Owner().LocalScale().x;
    // A stored scale of 0 means that `Init` has not computed it yet, so the formula below is used
    // even at the ends of the band.
    if (height >= band->maximumCameraHeight && maxScale_ != 0) return maxScale_;
    if (height <= band->minimumCameraHeight && minScale_ != 0) return minScale_;

    const bool managerKnowsView = lodManager_ && lodManager_->fovAtCurrentCameraHeight() != 0;
    const float width = managerKnowsView ? lodManager_->viewportWidthAtCurrentCameraHeight()
                                         : Utils::CalculateViewportWidth(Map::GetCameraFOVAtHeight(height));
    const float delta = useDeltaScale_ ? band->PlaceInBand(height) * maxDeltaScale : 0;
    // For example, with a prefab scale of 1, equal widths, a base height of 20 and a height of 30,
    // the result is 1.5. A `delta` of 0.1 raises it to 1.65.
    return prefabInitScale_ * width * height / referenceView * (1 + delta);
}

void ResourceBuildingLODControl::SetScaleAtHeight(float height) {
    Owner().SetLocalScale(Vector3::One() * GetScaleAtHeight(height));
}

void ResourceBuildingLODControl::UpdateCity() {
    UpdateScaleImpl();
    UpdateCollider();
}

void ResourceBuildingLODControl::RecordCollisions(const ElementList& group) {
    // A list that is not null means that the overlaps are already recorded, so the group is not
    // tested again.
    if (GetCollisionList()) return;
    for (const ElementRef& other : group) {
        if (other && other->id() != id() && BuildingLODManager::IsObjectHit(*this, *other)) AddCollision(other);
    }
    recorder_.CompleteRecording();
}

void ResourceBuildingLODControl::UpdateCollider() {
    colliderCenter_ = Owner().Position() + colliderOffset;
    // Taken from the present world scale, so it becomes outdated when the object or a parent is
    // scaled.
    scaledColliderRadius_ = colliderRadius * Owner().WorldScale().x;
}

void ResourceBuildingLODControl::SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange,
                                             Ref<SceneObject> cityRoot) {
    BuildingControl::SetMoveInfo(start, end, cameraHeightRange, cityRoot);
    // `Init` has computed `maxScale_` without `maxDeltaScale`.
    if (!std::exchange(useDeltaScale_, true)) maxColliderRadius_ = maxScale_ *= 1 + maxDeltaScale;
}

}  // namespace Qelt::Map
