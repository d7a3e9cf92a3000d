#pragma once

#include "ui/panels/AnimatedPanel.h"

namespace UI {

/// What the boxes with a title, one button and a close button share.
class OneButtonBox : public AnimatedPanel {
protected:
    OneButtonBox() : AnimatedPanel(EPopPanelType::PopupNoMask) {}

    virtual void OnClickCloseBtn() = 0;
    virtual void OnClickButtonBtn() = 0;

    /// An override calls this one first.
    void OnLoad() override;
    /// An override calls this one first. Forgets the data of the showing.
    void OnHidden() override;

    /// Without a title the box is a plain card.
    void SetTopTitle(std::string title);
    void SetButtonTitle(std::string title) { SetTextAt("Root/Button/Text", std::move(title)); }
};

}  // namespace UI
