#include "ui/looks/FocusLook.h"

REGISTER_TYPE(FocusLook);

void FocusLook::Describe(Fields& fields) { fields.Field("ring", &FocusLook::ring_); }

void FocusLook::ShowState(ControlState state, bool /*atOnce*/) {
    // Does not change the ring during a press. Otherwise the ring would blink at every tap into an input field.
    if (ring_ && state != ControlState::Pressed) ring_->SetActive(state == ControlState::Focused);
}
