/*
 * Turns pointer, selection and enabling events into one visible state of a control. Event handlers
 * only change flags and call `RefreshState`, which derives the state again and calls `Show` if it
 * differs from the state shown last. Enabling and disabling call `Show` without this comparison,
 * so that the looks start from a known state.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/pointer/PointerSystem.h"
#include "engine/ui/pointer/UiEvents.h"

REGISTER_TYPE(Selectable);

void Selectable::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("interactable", &Selectable::interactable_);
    fields.Field("tinted", &Selectable::tinted);
    fields.Field("pressedTint", &Selectable::pressedTint);
    fields.Field("focusedTint", &Selectable::focusedTint);
    fields.Field("offTint", &Selectable::offTint);
    fields.Operation("SetInteractable", &Selectable::SetInteractable);
}

void Selectable::SetInteractable(bool interactable) {
    interactable_ = interactable;
    // A control that cannot be used must not stay selected. The comparison keeps the selection of
    // another object untouched.
    if (!interactable && UiEvents::Selected() == Ref(&Owner())) UiEvents::Select(nullptr);
    RefreshState();
}

bool Selectable::IsUsable() const {
    return IsRunning() && interactable_ && CanvasGroup::EffectAt(Owner()).interactable;
}

ControlState Selectable::State() const {
    // `Off` comes before the flags, so a control that is held while its canvas group is switched
    // off looks off, not pressed.
    if (!interactable_ || !CanvasGroup::EffectAt(Owner()).interactable) return ControlState::Off;
    // Both flags are needed: if the pointer leaves while held, the control stops looking pressed,
    // and it looks pressed again when the pointer returns before the release.
    if (held_ && pointerInside_) return ControlState::Pressed;
    return ShowsFocus() ? ControlState::Focused : ControlState::Normal;
}

void Selectable::RefreshState() {
    if (IsRunning() && State() != shown_) Show(State(), /*atOnce=*/false);
}

void Selectable::Select() { UiEvents::Select(Owner()); }

void Selectable::WhenPressed(const PointerEvent&) {
    if (!IsUsable()) return;
    // A press implies that the pointer is inside, even if no enter event came before it.
    held_ = pointerInside_ = true;
    UiEvents::SelectByPointer(Owner());
    RefreshState();
}

void Selectable::WhenReleased(const PointerEvent&) {
    held_ = false;
    RefreshState();
}

void Selectable::WhenPointerEntered(const PointerEvent&) {
    pointerInside_ = true;
    RefreshState();
}

void Selectable::WhenPointerLeft(const PointerEvent&) {
    pointerInside_ = false;
    RefreshState();
}

void Selectable::WhenSelected(const SelectionEvent& event) {
    focused_ = !event.byPointer;
    RefreshState();
}

void Selectable::WhenDeselected(const SelectionEvent&) {
    focused_ = false;
    RefreshState();
}

void Selectable::WhenEnabled() { Show(State(), /*atOnce=*/true); }

void Selectable::WhenDisabled() {
    PointerSystem::CancelPressOn(Owner());
    // Cleared before `State` is called below, so that the control does not look pressed when it is
    // enabled again.
    held_ = pointerInside_ = focused_ = false;
    if (UiEvents::Selected() == Ref(&Owner())) UiEvents::Select(nullptr);
    Show(State(), /*atOnce=*/true);
}

void Selectable::Show(ControlState state, bool atOnce) {
    // Stored even if `tinted` is null, because `RefreshState` compares against it.
    shown_ = state;
    if (tinted) tinted->SetDrawColor(TintOf(state));
    ForEachEnabled<ControlLook>(Owner(), [&](ControlLook& look) { look.ShowState(state, atOnce); });
}

Color Selectable::TintOf(ControlState state) const {
    switch (state) {
        case ControlState::Pressed: return pressedTint;
        case ControlState::Focused: return focusedTint;
        case ControlState::Off: return offTint;
        case ControlState::Normal: break;
    }
    // The draw colour is multiplied with the mesh, so white leaves the graphic unchanged.
    return Color::White();
}
