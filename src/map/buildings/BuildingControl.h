#pragma once

#include <optional>

#include "engine/graphics/Renderer.h"
#include "engine/physics/Collider.h"
#include "map/buildings/BuildingElement.h"
#include "map/camera/LODMoveToTarget.h"

namespace Qelt::Map {

class BuildingLODManager;

/// The base of all buildings, in cities and at resource spots. `Scaling` is the component class that scales the
/// building.
template <std::derived_from<KeepScale> Scaling>
class BuildingControl : public Scaling, public IBuilding {
public:
    static void Describe(Fields& fields);

    float colliderRadius = 0;
    /// From the object's position to the centre of the collision circle.
    Vector3 colliderOffset;
    int hidePriority = 0;

    Ref<BuildingLODManager> lodManager() const { return lodManager_; }
    void SetLODManager(Ref<BuildingLODManager> manager) { lodManager_ = manager; }
    /// The first collider of the object or its children. Not used to detect overlaps.
    Ref<Collider> objectCollider() const { return collider_; }
    void SetCityStartPosition(Vector3 start);

    int id() const override { return this->Owner().InstanceId(); }
    bool isVisible() const override { return isVisible_; }
    bool isMainBuilding() const override { return slide_.has_value(); }
    bool isAtFinalPosition() const override;
    void SetVisible(bool visible) override;
    int GetPriority() const override { return hidePriority; }
    /// Draws the building's circle in white and the bounds of its first box collider in red.
    void DrawGizmos(GizmoPen& pen) const override;

    float scaledColliderRadius() const override { return scaledColliderRadius_; }
    float maxColliderRadius() const override { return maxColliderRadius_; }
    Vector3 colliderCenter() const override { return colliderCenter_; }
    void SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange, Ref<SceneObject> cityRoot) override;

    Vector2 GetCameraHeightRange() const override { return Scaling::GetCameraHeightRange(); }
    float GetMaxCameraHeightWhenCityIsInCenter() const override {
        return Scaling::GetMaxCameraHeightWhenCityIsInCenter();
    }
    // A handler that is added twice is called only once.

    void AddPassUpperHeightLimitEvent(KeepScale::LimitHandler handler) override;
    void AddPassLowerHeightLimitEvent(KeepScale::LimitHandler handler) override;
    void RemovePassUpperHeightLimitEvent(const KeepScale::LimitHandler& handler) override {
        Scaling::RemovePassUpperHeightLimitEvent(handler);
    }
    void RemovePassLowerHeightLimitEvent(const KeepScale::LimitHandler& handler) override {
        Scaling::RemovePassLowerHeightLimitEvent(handler);
    }

    void WhenDestroyed() override;

protected:
    explicit BuildingControl(bool isVisible) : isVisible_(isVisible) {}

    /// Finds the renderers and the collider of the object, unless they were found before.
    void FindParts();
    virtual void NotifyVisibility() = 0;

    Ref<BuildingLODManager> lodManager_;
    std::vector<Ref<Renderer>> renderers_;
    Ref<Collider> collider_;
    bool isVisible_;
    Vector3 colliderCenter_;
    float scaledColliderRadius_ = 0;
    float maxColliderRadius_ = 0;
    /// Moves the building as the camera rises. Only set for the main building.
    std::optional<LODMoveToTarget> slide_;

private:
    Vector3 slideEnd_;
};

extern template class BuildingControl<KeepScaleByGrid>;
extern template class BuildingControl<KeepScaleBySize>;

/// Skips destroyed renderers.
void EnableRenderers(const std::vector<Ref<Renderer>>& renderers, bool enabled);

}  // namespace Qelt::Map
