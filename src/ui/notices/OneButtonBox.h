#pragma once

#include "ui/panels/AnimatedPanel.h"

namespace UI {

/// The base of message boxes with a title, one button and a close button.
class OneButtonBox : public AnimatedPanel {
protected:
    OneButtonBox() : AnimatedPanel(EPopPanelType::PopupNoMask) {}

    virtual void OnClickCloseBtn() = 0;
    virtual void OnClickButtonBtn() = 0;

    /// An override must call the base function.
    void OnLoad() override;
    /// Clears `InitData`. An override must call the base function.
    void OnHidden() override;

    /// Hides the title bar if `title` is empty.
    void SetTopTitle(std::string title);
    void SetButtonTitle(std::string title) { SetTextAt("Root/Button/Text", std::move(title)); }
};

}  // namespace UI
