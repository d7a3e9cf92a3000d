/*
 * Declares a localized label with two states and a colour for each. The state normally follows a
 * button, but can also be set directly until the button's next change.
 */
#pragma once

#include "ui/widgets/text/QeltText.h"

namespace UI {

DESCRIBED_ENUM(StatefulTextState, Normal, Disabled);

/// A label that has another colour while the nearest `ButtonScale` above it is not interactable.
class StatefulText : public Qelt::UI::QeltText {
public:
    using TextState = StatefulTextState;

    static void Describe(Fields& fields);

    TextState currentState() const { return state_; }
    void SetCurrentState(TextState state);
    Color disableColor() const { return disableColor_; }
    void SetDisableColor(Color color);
    Color normalColor() const { return normalColor_; }
    void SetNormalColor(Color color);

    // Called by the button's event and also directly by the label, so an override has to accept
    // repeated calls with the same value.
    virtual void OnAncestorButtonScaleInteractionChanged(bool isInteractive);

protected:
    void WhenEnabled() override;
    void FirstFrame() override;
    void WhenDisabled() override;

private:
    TextState state_ = TextState::Normal;
    Color disableColor_{0.5f, 0.5f, 0.5f, 1};
    Color normalColor_ = Color::White();
};

}  // namespace UI
