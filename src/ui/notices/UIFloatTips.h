#pragma once

#include "ui/notices/UISingleFloatTips.h"

namespace UI {

/// The panel that contains the toasts. Toasts are reused after their animation has ended.
class UIFloatTips final : public UIBase {
public:
    UIFloatTips() : UIBase(EPopPanelType::PopupNoMask) {}

    ESortingOrder SortingOrder() const override { return ESortingOrder::FloatTips; }
    bool CoversScreen() const override { return false; }

    void FloatMsg(const FloatTips::Msg& msg);
    Ref<SceneObject> GetTipsParent() const { return gameObject(); }
    /// Does nothing unless `tip` is the current toast.
    void ClearCurSingleTip(const UISingleFloatTips& tip);

private:
    std::string assetPath() const override { return "Interchangeable/UI2024InterchangeableTip"; }
    void OnLoad() override;

    /// Returns the first toast without a running animation, or a new toast.
    UISingleFloatTips& CreateUISingleTip();
    UISingleFloatTips& Clone();

    std::vector<std::unique_ptr<UISingleFloatTips>> toasts_;
    Ref<UISingleFloatTips> current_;
};

}  // namespace UI
