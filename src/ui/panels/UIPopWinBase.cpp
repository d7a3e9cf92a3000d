/*
 * Looks up a pop-up window's optional title and close button when it loads, and plays the click
 * sound before hiding it.
 */
#include "ui/panels/UIPopWinBase.h"

#include "engine/ui/graphics/Text.h"
#include "foundation/audio/AudioMgr.h"

namespace UI {

void UIPopWinBase::OnLoad() {
    constexpr std::string_view kClose = "Root/Close";
    title_ = GetComponent<Text>("Root/Title/Text");
    // `AddClick` is skipped for templates without the button.
    if (GetChild(kClose)) AddClick(kClose, Bind(this, &UIPopWinBase::OnClickClose));
}

void UIPopWinBase::SetTopTitle(std::string topTitle) {
    if (title_) title_->SetText(std::move(topTitle));
}

void UIPopWinBase::OnClickClose() {
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) audio->PlaySound(GameAudioID::ui_button_click);
    Hide();
}

}  // namespace UI
