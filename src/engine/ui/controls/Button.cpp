/*
 * Turns clicks into `onClick` events, but only while the button is usable.
 */
#include "engine/ui/controls/Button.h"

REGISTER_TYPE(Button);

void Button::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("onClick", &Button::onClick);
}

void Button::WhenClicked(const PointerEvent&) {
    if (IsUsable()) onClick.Invoke();
}
