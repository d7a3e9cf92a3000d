#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// An invisible sheet over the whole screen that keeps the pointer from all below it.
class UIGlobalScreenMask final : public UIBase {
public:
    UIGlobalScreenMask() : UIBase(EPopPanelType::PopupNoMask) {}

private:
    std::string assetPath() const override { return "Guide/uiGuideMask"; }
};

}  // namespace UI
