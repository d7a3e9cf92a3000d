/*
 * Listens to the nearest `ButtonScale` above while enabled, and passes its event on.
 */
#include "ui/widgets/buttons/ButtonInteractiveListener.h"

#include "ui/widgets/buttons/ButtonScale.h"

namespace UI {

REGISTER_TYPE(ButtonInteractiveListener);

void ButtonInteractiveListener::Describe(Fields& fields) {
    fields.Field("ButtonInteractionChanged", &ButtonInteractiveListener::ButtonInteractionChanged);
}

void ButtonInteractiveListener::WhenEnabled() {
    const auto handler = Bind(this, &ButtonInteractiveListener::OnAncestorButtonScaleInteractionChanged);
    // The search starts at the parent, so a `ButtonScale` on this same object is not used.
    if (const auto button = ButtonScale::Above(Owner())) button->buttonInteractiveChanged.Add(handler);
}

void ButtonInteractiveListener::WhenDisabled() {
    const auto handler = Bind(this, &ButtonInteractiveListener::OnAncestorButtonScaleInteractionChanged);
    // The button is looked up again, so the object must not move below another button while
    // enabled.
    if (const auto button = ButtonScale::Above(Owner())) button->buttonInteractiveChanged.Remove(handler);
}

}  // namespace UI
