#pragma once

#include "ui/notices/UISingleFloatTips.h"

namespace UI {

/// The layer of the toasts. It makes one only when all that it has are moving, and keeps them all.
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

    /// The oldest toast that is free, or a new one.
    UISingleFloatTips& CreateUISingleTip();
    UISingleFloatTips& Clone();

    std::vector<std::unique_ptr<UISingleFloatTips>> toasts_;
    Ref<UISingleFloatTips> current_;
};

}  // namespace UI
