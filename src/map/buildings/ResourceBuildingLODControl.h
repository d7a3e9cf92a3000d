#pragma once

#include "map/buildings/BuildingControl.h"
#include "map/buildings/BuildingLODControlCollisionManager.h"

namespace Qelt::Map {

/// A building of a resource spot. It starts hidden, never slides, and once the camera has swept through all heights in
/// which buildings grow, it is tested only against those that it met. `colliderOffset` is in the world's units.
class ResourceBuildingLODControl final : public BuildingControl<KeepScaleBySize> {
public:
    ResourceBuildingLODControl() : BuildingControl(/*isVisible=*/false) {}

    Callback<bool> visibleChange;

    /// Nothing happens without a manager.
    void Init(Ref<BuildingLODManager> manager);
    void UnInit();

    /// While buildings grow, the view's width is the manager's, whatever height is asked for.
    float GetScaleAtHeight(float height) const;
    void SetScaleAtHeight(float height) override;
    void UpdateCity() override;
    void UpdateCollider();
    /// The main building also grows by `maxDeltaScale`.
    void SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange, Ref<SceneObject> cityRoot) override;

    void ReachHigher(float /*height*/, bool /*upward*/) { recorder_.ReachHigherHeight(); }
    void ReachLower(float /*height*/, bool /*upward*/) { recorder_.ReachLowerHeight(); }
    void AddCollision(ElementRef other) override { recorder_.AddCollision(other); }
    void MeetAll(const ElementList& group) override;
    const ElementList* GetCollisionList() const override { return recorder_.GetCollisionList(); }

    void WhenDestroyed() override;

private:
    void TellVisibility() override { visibleChange(isVisible_); }

    // At the ends of the band; 0 until known.
    float minScale_ = 0;
    float maxScale_ = 0;
    BuildingLODControlCollisionManager recorder_{/*keepRecordings=*/true};
};

}  // namespace Qelt::Map
