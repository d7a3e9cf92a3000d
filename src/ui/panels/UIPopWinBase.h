#pragma once

#include "ui/panels/UIBase.h"

class Text;

namespace UI {

/// A small window without a mask. Its template may have a close button "Root/Close" and a title "Root/Title/Text".
class UIPopWinBase : public UIBase {
protected:
    UIPopWinBase() : UIBase(EPopPanelType::PopupNoMask) {}

    /// An override must call the base function first.
    void OnLoad() override;
    void SetTopTitle(std::string topTitle);

private:
    void OnClickClose();

    Ref<Text> title_;
};

}  // namespace UI
