/*
 * Fills the row in the first frame with three copies of `control_`, each fixed in one state. The
 * original is not changed, so it still reacts to the pointer.
 */
#include "tools/controls/StateRow.h"

#include "engine/scene/Templates.h"

REGISTER_TYPE(StateRow);

namespace {

/// Shows `state` permanently. Disables the control, so that the pointer cannot change the state.
void Hold(Selectable& control, ControlState state, Color tint) {
    control.SetEnabled(false);
    control.tinted->SetDrawColor(tint);
    ForEachEnabled<ControlLook>(control.Owner(), [&](ControlLook& look) { look.ShowState(state, /*atOnce=*/true); });
}

}  // namespace

void StateRow::Describe(Fields& fields) { fields.Field("control", &StateRow::control_); }

void StateRow::FirstFrame() {
    Hold(*AddCopy("Pressed"), ControlState::Pressed, control_->pressedTint);
    Hold(*AddCopy("Focused"), ControlState::Focused, control_->focusedTint);
    // Needs no `Hold`: a control that is not interactable stays in this state by itself.
    AddCopy("Off")->SetInteractable(false);
}

Ref<Selectable> StateRow::AddCopy(std::string name) {
    const Ref<SceneObject> copy = Templates::Copy(control_->Owner(), Owner());
    copy->SetName(std::move(name));
    return copy->GetComponent<Selectable>();
}
