#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "ui/notices/OneButtonBox.h"

namespace UI {

struct UIMsgBoxsData : UIData {
    /// Called at a click on the close button.
    Callback<> cliclCallBack;
    /// Called after a click on the box's button, at the end of the closing animation, just before the box is hidden.
    Callback<> clickGoodBtnCallBack;
    std::string topTitle;
    std::string content;
    std::string goodsBtnTitle;
    /// If true, the button is grey and does not close the box during the cool-down between adverts.
    bool isCountingDown = false;
};

/// A message box with one button, opened by `UITools::ShowMsgBox`.
class UIMsgBoxs final : public OneButtonBox {
public:
    ESortingOrder SortingOrder() const override { return ESortingOrder::CommonTopUi; }

    static bool IsAdsInCD();
    /// True if the last advert was watched today.
    static bool IsSameDay();
    /// Returns the remaining cool-down in minutes and seconds, such as "02:05".
    static std::string GetLastLastCDString();

private:
    std::string assetPath() const override { return "Common/MsgBox/UIMsgBox"; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;
    void OnClickCloseBtn() override;
    void OnClickButtonBtn() override;

    bool IsButtonWaiting() const { return param_ && param_->isCountingDown && IsAdsInCD(); }
    void ShowCoolDown();
    void UpdateAdsTime();
    void SetGray(bool isGray);
    void ResetBtnTxtAndGray();

    /// Null while the box is hidden.
    std::shared_ptr<UIMsgBoxsData> param_;
    OwnedTimer timer_;
};

}  // namespace UI
