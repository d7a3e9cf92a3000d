/*
 * Adds visibility, part lookup, the slide of the main building and the height limit handlers to a
 * scaling component. `SetVisible` switches the renderers that `FindParts` has collected.
 * `SetMoveInfo` makes a building the main one by creating `slide_`, and it stores the end point
 * with which `isAtFinalPosition` compares.
 */
#include "map/buildings/BuildingControl.h"

#include "base/FieldCodecs.h"
#include "base/SetIfNew.h"
#include "engine/gizmos/GizmoPen.h"
#include "engine/maths/MathsFields.h"
#include "engine/physics/BoxCollider.h"
#include "map/buildings/BuildingLODManager.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::Describe(Fields& fields) {
    Scaling::Describe(fields);
    fields.Field("colliderRadius", &BuildingControl::colliderRadius);
    fields.Field("colliderOffset", &BuildingControl::colliderOffset);
    fields.Field("hidePriority", &BuildingControl::hidePriority);
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::FindParts() {
    const SceneObject& object = this->Owner();
    // An empty list counts as not searched yet, so a later call can still find renderers. They
    // take over the current visibility, because `SetVisible` may have been called before they were
    // found.
    if (renderers_.empty()) {
        renderers_ = object.GetComponentsBelow<Renderer>(Among::Active);
        EnableRenderers(renderers_, isVisible_);
    }
    if (!collider_) collider_ = object.GetComponentBelow<Collider>(Among::Active);
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::SetVisible(bool visible) {
    // Stops if the value is unchanged, so `NotifyVisibility` runs only on a real change.
    if (!SetIfNew(isVisible_, visible)) return;
    EnableRenderers(renderers_, visible);
    NotifyVisibility();
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange,
                                           Ref<SceneObject> cityRoot) {
    slide_.emplace(this->Owner(), cityRoot);
    slide_->SetMoveInfo(start, end, cameraHeightRange);
    // Read after `SetMoveInfo`, which receives the end point, and kept in world coordinates like
    // the position it is compared with.
    slideEnd_ = slide_->worldEndPosition();
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::SetCityStartPosition(Vector3 start) {
    if (slide_) slide_->SetStartPosition(start);
}

template <std::derived_from<KeepScale> Scaling>
bool BuildingControl<Scaling>::isAtFinalPosition() const {
    // Needs a tolerance, because converting a position to local coordinates and back is inexact far from the origin.
    constexpr float kRounding = 0.002f;
    return Utils::Approximately(this->Owner().Position(), slideEnd_, kRounding);
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::AddPassUpperHeightLimitEvent(KeepScale::LimitHandler handler) {
    // Removing the handler first leaves one entry at most. The handler is moved only afterwards,
    // because the removal still needs it.
    Scaling::RemovePassUpperHeightLimitEvent(handler);
    Scaling::AddPassUpperHeightLimitEvent(std::move(handler));
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::AddPassLowerHeightLimitEvent(KeepScale::LimitHandler handler) {
    Scaling::RemovePassLowerHeightLimitEvent(handler);
    Scaling::AddPassLowerHeightLimitEvent(std::move(handler));
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::WhenDestroyed() {
    if (lodManager_) lodManager_->RemoveCity(this);
}

template <std::derived_from<KeepScale> Scaling>
void BuildingControl<Scaling>::DrawGizmos(GizmoPen& pen) const {
    pen.WireSphere(colliderCenter_, scaledColliderRadius(), Color::White());
    const SceneObject& object = this->Owner();
    // Searches for a box itself, because `collider_` may be a collider of another kind.
    if (const auto box = object.GetComponentBelow<BoxCollider>(Among::Active))
        pen.WireBox(box->WorldBounds(), Color::Red());
}

// The header declares these two as extern, and the method bodies are in this file, so their code
// is created here. Another `Scaling` needs its own line.
template class BuildingControl<KeepScaleByGrid>;
template class BuildingControl<KeepScaleBySize>;

void EnableRenderers(const std::vector<Ref<Renderer>>& renderers, bool enabled) {
    for (const Ref<Renderer> renderer : renderers) {
        if (renderer) renderer->SetEnabled(enabled);
    }
}

}  // namespace Qelt::Map
