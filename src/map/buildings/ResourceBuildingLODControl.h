#pragma once

#include "base/Guard.h"
#include "map/buildings/BuildingControl.h"
#include "map/buildings/BuildingLODControlCollisionManager.h"

namespace Qelt::Map {

/// A building of a resource spot. Hidden at first, and does not move. `colliderOffset` is in world units.
class ResourceBuildingLODControl final : public BuildingControl<KeepScaleBySize> {
public:
    ResourceBuildingLODControl() : BuildingControl(/*isVisible=*/false) {}

    Callback<bool> visibleChange;

    /// Does nothing if `manager` is null.
    void Init(Ref<BuildingLODManager> manager);
    void UnInit();

    /// Returns the scale for a camera height. Between the lowest and the highest height at which buildings grow, the
    /// result is only correct for the current camera height.
    float GetScaleAtHeight(float height) const;
    void SetScaleAtHeight(float height) override;
    void UpdateCity() override;
    void UpdateCollider();
    /// Makes this the main building. The scale of the main building is also multiplied by up to `1 + maxDeltaScale`.
    void SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange, Ref<SceneObject> cityRoot) override;

    void ReachHigher(float /*height*/, bool /*upward*/) { recorder_.ReachHigherHeight(); }
    void ReachLower(float /*height*/, bool /*upward*/) { recorder_.ReachLowerHeight(); }
    void AddCollision(ElementRef other) override { recorder_.AddCollision(other); }
    void RecordCollisions(const ElementList& group) override;
    const ElementList* GetCollisionList() const override { return recorder_.GetCollisionList(); }

private:
    void NotifyVisibility() override {
        Guard([this] { visibleChange(isVisible_); });
    }

    // The scales at the lowest and the highest camera height at which buildings grow. 0 until computed.
    float minScale_ = 0;
    float maxScale_ = 0;
    BuildingLODControlCollisionManager recorder_{/*keepRecordings=*/true};
};

}  // namespace Qelt::Map
