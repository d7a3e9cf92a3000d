#pragma once

#include "map/buildings/BuildingControl.h"

namespace Qelt::Map {

/// A building of a city. Visible at first. `colliderOffset` is scaled with the building.
class BuildingLODControl final : public BuildingControl<KeepScaleByGrid> {
public:
    static void Describe(Fields& fields);

    BuildingLODControl() : BuildingControl(/*isVisible=*/true) {}

    /// The maximum increase of `colliderRadius`, before scaling. The radius grows while the camera rises from the
    /// minimum to the maximum height in `config`.
    float increasedColliderRadius = 0;
    CallbackList<bool> visiableChangedEvent;

    /// Adds the building to the manager. Does nothing if called again before `Uninit`. With an `objectGridCount` of 0,
    /// the template's value is used.
    void Init(Ref<BuildingLODManager> lodManager, float objectGridCount, float gridSize);
    void Uninit();
    void clearVisiableChangedEvent() { visiableChangedEvent.Clear(); }

    void UpdateCity() override;
    /// Does nothing unless this is the main building.
    void UpdatePosition();
    void UpdateCollider();

    float GetGridSize() const override { return gridSize_; }
    float scaledColliderRadius() const override;
    /// Also draws `objectResourceRadius` in green.
    void DrawGizmos(GizmoPen& pen) const override;

private:
    void NotifyVisibility() override { visiableChangedEvent.Invoke(isVisible_); }
    float GrownColliderRadius() const;

    bool inited_ = false;
    float gridSize_ = 0;
    /// `colliderRadius` and the increase for the present camera height, not yet scaled with the building.
    float currentColliderRadius_ = 0;
};

}  // namespace Qelt::Map
