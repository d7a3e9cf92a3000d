#include "ui/looks/FocusLook.h"

REGISTER_TYPE(FocusLook);

void FocusLook::Describe(Fields& fields) { fields.Field("ring", &FocusLook::ring_); }

void FocusLook::ShowState(ControlState state, bool /*atOnce*/) {
    // A press leaves it as it is, or the ring of an input field would blink at every tap into it.
    if (ring_ && state != ControlState::Pressed) ring_->SetActive(state == ControlState::Focused);
}
