/*
 * Keeps a label's colour in step with the button above it. On enabling, the label subscribes to
 * the button's changes and takes over its present state; on disabling, it unsubscribes. Both paths
 * end in `SetCurrentState`, which sets the colour only if the state changes.
 */
#include "ui/widgets/text/StatefulText.h"

#include "base/SetIfNew.h"
#include "ui/widgets/buttons/ButtonScale.h"

namespace UI {

REGISTER_TYPE(StatefulText);

void StatefulText::Describe(Fields& fields) {
    QeltText::Describe(fields);
    fields.Field("m_CurrentState", &StatefulText::state_);
    fields.Field("m_DisableColor", &StatefulText::disableColor_);
    fields.Field("m_NormalColor", &StatefulText::normalColor_);
}

void StatefulText::SetCurrentState(TextState state) {
    if (SetIfNew(state_, state)) SetColor(state == TextState::Normal ? normalColor_ : disableColor_);
}

void StatefulText::SetDisableColor(Color color) {
    disableColor_ = color;
    // The colour is stored in any case, but shows at once only if the label is in this state.
    // Otherwise the next change of state applies it.
    if (state_ == TextState::Disabled) SetColor(color);
}

void StatefulText::SetNormalColor(Color color) {
    normalColor_ = color;
    if (state_ == TextState::Normal) SetColor(color);
}

void StatefulText::OnAncestorButtonScaleInteractionChanged(bool isInteractive) {
    SetCurrentState(isInteractive ? TextState::Normal : TextState::Disabled);
}

void StatefulText::WhenEnabled() {
    QeltText::WhenEnabled();
    if (const auto button = ButtonScale::Above(Owner())) {
        button->buttonInteractiveChanged.Add(Bind(this, &StatefulText::OnAncestorButtonScaleInteractionChanged));
        // The label does not hear of changes while it is disabled, so it has to read the state
        // here.
        OnAncestorButtonScaleInteractionChanged(button->Interactable());
    }
}

void StatefulText::FirstFrame() {
    if (const auto button = ButtonScale::Above(Owner()))
        OnAncestorButtonScaleInteractionChanged(button->Interactable());
}

void StatefulText::WhenDisabled() {
    QeltText::WhenDisabled();
    if (const auto button = ButtonScale::Above(Owner()))
        button->buttonInteractiveChanged.Remove(Bind(this, &StatefulText::OnAncestorButtonScaleInteractionChanged));
}

}  // namespace UI
