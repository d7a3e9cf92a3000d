#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// An invisible panel that covers the screen and blocks the pointer for everything below.
class UIGlobalScreenMask final : public UIBase {
public:
    UIGlobalScreenMask() : UIBase(EPopPanelType::PopupNoMask) {}

private:
    std::string assetPath() const override { return "Guide/uiGuideMask"; }
};

}  // namespace UI
