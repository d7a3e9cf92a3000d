/*
 * Runs a message box with one button that can be made to wait for the advert cool-down. Showing
 * the box takes the typed data, fills in the texts, and then either greys the button and starts a
 * repeating timer or restores its normal title and colours. Each tick rewrites the remaining time
 * until the cool-down is over. Clicks test the cool-down itself and not the button's colour, so
 * the button works as soon as the time is up, even before the next tick.
 */
#include "ui/notices/UIMsgBoxs.h"

#include "core/log/D.h"
#include "foundation/audio/AudioMgr.h"
#include "net/link/GameClock.h"
#include "ui/panels/GameHooks.h"
#include "ui/tools/UIStringUtils.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/StatefulImage.h"

namespace UI {
namespace {

constexpr char kButtonLabel[] = "Root/Button/Text";
constexpr float kWaitingLabelAlpha = 0.6f;

void PlaySound(int audioId) {
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) audio->PlaySound(audioId);
}

}  // namespace

bool UIMsgBoxs::IsAdsInCD() { return GameHooks::Get().advert.cooldownLeftMilliseconds() > 0; }

bool UIMsgBoxs::IsSameDay() { return GameClock::IsToday(GameHooks::Get().advert.lastTimeStamp()); }

std::string UIMsgBoxs::GetLastLastCDString() {
    const int64_t left = GameHooks::Get().advert.cooldownLeftMilliseconds();
    return UIStringUtils::MSToFormateTime(left, /*isHideHour=*/true, /*isHideMin=*/false);
}

void UIMsgBoxs::OnLoad() {
    OneButtonBox::OnLoad();
    // `SetGray` overwrites the label's colour. Keep the original colour as the draw colour, which tints the label.
    if (const auto label = GetComponent<Graphic>(kButtonLabel)) label->SetDrawColor(label->GetColor());
}

void UIMsgBoxs::OnShown() {
    UIBase::OnShown();
    // The cast gives null for missing data and also for data of another type. The box stays open
    // in that case, which is why the click handlers test `param_`.
    param_ = DataAs<UIMsgBoxsData>();
    if (!param_) return Qelt::D::Error("拿不到界面参数！！！");
    SetTopTitle(param_->topTitle);
    SetTextAt("Root/Content", param_->content);
    if (IsButtonWaiting()) {
        ShowCoolDown();
    } else {
        ResetBtnTxtAndGray();
    }
    PlaySound(GameAudioID::ui_panel_common_open);
}

void UIMsgBoxs::OnHidden() {
    OneButtonBox::OnHidden();
    // Stop the timer before the data is dropped: a later tick could reach `ResetBtnTxtAndGray`,
    // which dereferences `param_` without a test.
    timer_.Stop();
    param_ = nullptr;
}

void UIMsgBoxs::OnClickCloseBtn() {
    PlaySound(GameAudioID::ui_button_click);
    PlayClose();
    // This callback runs at once, while the closing animation is still playing. The callback of
    // the box's button waits for the end of the animation.
    if (param_) param_->cliclCallBack();
}

void UIMsgBoxs::OnClickButtonBtn() {
    PlaySound(GameAudioID::ui_button_click);
    // During the wait a click only makes its sound. Without data the button does not count as
    // waiting, so the box can still be closed, but no callback runs.
    if (!IsButtonWaiting()) PlayClose(param_ ? param_->clickGoodBtnCallBack : nullptr);
}

void UIMsgBoxs::ShowCoolDown() {
    SetGray(true);
    // After today's last advert, do not show the cool-down, because there is no next advert today.
    if (GameHooks::Get().advert.leftToday() == 0) return SetButtonTitle(param_->goodsBtnTitle);
    // Fill in the time now and do not leave it to the first tick. If the cool-down has ended since
    // the caller's test, this call already resets the button, and the next tick stops the timer.
    UpdateAdsTime();
    timer_.Every(1, Bind(this, &UIMsgBoxs::UpdateAdsTime));
}

void UIMsgBoxs::UpdateAdsTime() {
    if (IsAdsInCD()) return SetButtonTitle(GetLastLastCDString());
    timer_.Stop();
    ResetBtnTxtAndGray();
}

void UIMsgBoxs::SetGray(bool isGray) {
    const Color color = isGray ? UITools::GameColor::Grey : UITools::GameColor::Normal;
    // The button only looks disabled, because a disabled button would not play the click sound.
    ShowChild("Root/Button/Lip", !isGray);
    ShowChild("Root/Button/Shadow", !isGray);
    if (const auto face = GetComponent<StatefulImage>("Root/Button/Face")) {
        face->ChangeSprite(/*useNormal=*/!isGray);
        face->SetColor(color);
    }
    if (const auto label = GetComponent<Graphic>(kButtonLabel)) {
        label->SetColor(color);
        label->SetDrawAlpha(isGray ? kWaitingLabelAlpha : 1);
    }
}

void UIMsgBoxs::ResetBtnTxtAndGray() {
    SetButtonTitle(param_->goodsBtnTitle);
    SetGray(false);
}

}  // namespace UI
