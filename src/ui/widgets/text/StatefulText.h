#pragma once

#include "ui/widgets/text/QeltText.h"

namespace UI {

DESCRIBED_ENUM(StatefulTextState, Normal, Disabled);

/// A label that changes its colour with the state of the nearest `ButtonScale` above it.
class StatefulText : public Qelt::UI::QeltText {
public:
    using TextState = StatefulTextState;

    static void Describe(Fields& fields);

    TextState currentState() const { return state_; }
    /// Does nothing if the state is the same.
    void SetCurrentState(TextState state);
    Color disableColor() const { return disableColor_; }
    /// Applied at once if the state is `Disabled`.
    void SetDisableColor(Color color);
    Color normalColor() const { return normalColor_; }
    /// Applied at once if the state is `Normal`.
    void SetNormalColor(Color color);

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
