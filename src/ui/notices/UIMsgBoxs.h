#pragma once

#include "foundation/frame/NTimer.h"
#include "ui/notices/OneButtonBox.h"

namespace UI {

struct UIMsgBoxsData : UIData {
    /// Called at the tap on the close button.
    Callback<> cliclCallBack;
    /// Called when the box has closed after a tap on its button.
    Callback<> clickGoodBtnCallBack;
    std::string topTitle;
    std::string content;
    std::string goodsBtnTitle;
    /// Binds the button to the cool-down between rewarded offers: while that runs it is grey and shows the time left.
    bool isCountingDown = false;
};

/// The box with one button, opened by `UITools::ShowMsgBox`.
class UIMsgBoxs final : public OneButtonBox {
public:
    ESortingOrder SortingOrder() const override { return ESortingOrder::CommonTopUi; }

    /// The cool-down's clock, in milliseconds since 1970: the server's, or the device's in a game without a network.
    static int64_t Now();
    static bool IsAdsInCD();
    /// Whether the last offer was taken today, without regard to time zones.
    static bool IsSameDay();
    /// The rest of the cool-down in minutes and seconds.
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
    std::shared_ptr<Qelt::NTimer::Timer> timer_ = Qelt::NTimer::New();
};

}  // namespace UI
