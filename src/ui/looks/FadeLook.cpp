/*
 * Fades the object and its children through one `CanvasGroup`, which `AddRequiredComponents`
 * provides; each state except `Off` restores full opacity.
 */
#include "ui/looks/FadeLook.h"

#include "engine/ui/canvas/CanvasGroup.h"

REGISTER_TYPE(FadeLook);

namespace {

constexpr float kOffAlpha = 0.45f;

}  // namespace

void FadeLook::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<CanvasGroup>(); }

void FadeLook::ShowState(ControlState state, bool /*atOnce*/) {
    if (const auto group = Owner().GetComponent<CanvasGroup>())
        group->SetAlpha(state == ControlState::Off ? kOffAlpha : 1);
}
