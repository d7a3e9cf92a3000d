#pragma once

#include "map/buildings/BuildingControl.h"

namespace Qelt::Map {

/// A building of a city. It starts visible. `colliderOffset` grows with it.
class BuildingLODControl final : public BuildingControl<KeepScaleByGrid> {
public:
    static void Describe(Fields& fields);

    BuildingLODControl() : BuildingControl(/*isVisible=*/true) {}

    /// What `colliderRadius` has gained where the camera is so high that the building stops growing, before the
    /// building's own growth.
    float increasedColliderRadius = 0;
    CallbackList<bool> visiableChangedEvent;

    /// Joins the manager, once until `Uninit`. A grid count of 0 keeps the template's.
    void Init(Ref<BuildingLODManager> lodManager, float objectGridCount, float gridSize);
    void Uninit();
    void clearVisiableChangedEvent() { visiableChangedEvent.Clear(); }

    void UpdateCity() override;
    /// Only the main building moves.
    void UpdatePosition();
    void UpdateCollider();

    float GetGridSize() const override { return gridSize_; }
    float scaledColliderRadius() const override;
    /// Also draws, in green, the radius of the model as it was made.
    void DrawGizmos(GizmoPen& pen) const override;

private:
    void TellVisibility() override { visiableChangedEvent.Invoke(isVisible_); }
    float GrownColliderRadius() const;

    bool inited_ = false;
    float gridSize_ = 0;
    /// At the camera's height, but not scaled.
    float currentColliderRadius_ = 0;
};

}  // namespace Qelt::Map
