#pragma once

#include "foundation/frame/NTimer.h"
#include "ui/panels/UIBase.h"

namespace UI {

/// What the boxes with a title, one button and a close button on an animated "Root" share. Once such a box has begun to
/// close it takes no more taps. It hides itself, so its name stays on the manager's stack.
class OneButtonBox : public UIBase {
protected:
    OneButtonBox() : UIBase(EPopPanelType::PopupNoMask) {}

    virtual void OnClickCloseBtn() = 0;
    virtual void OnClickButtonBtn() = 0;

    /// Overrides call these first. Hiding forgets the data of the showing.
    void OnLoad() override;
    void OnHidden() override;

    /// Does nothing where the template has no label.
    void SetTextAt(std::string_view path, std::string text);
    void SetTopTitle(std::string title) { SetTextAt("Root/Title/Text", std::move(title)); }
    void SetButtonTitle(std::string title) { SetTextAt("Root/Button/Text", std::move(title)); }

    /// Plays the closing motion, at the end of which `beforeHiding` is called and the box is hidden.
    void PlayClose(Callback<> beforeHiding = nullptr);

private:
    void AddAnswer(std::string_view path, void (OneButtonBox::*answer)());

    /// Empty unless the box is closing.
    std::shared_ptr<Qelt::NTimer::Timer> closing_;
};

}  // namespace UI
