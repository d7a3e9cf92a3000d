/*
 * Shows one current toast at a time. `FloatMsg` ends the current toast early, then reuses a
 * finished one or adds another to `toasts_`, which owns them all and never shrinks.
 */
#include "ui/notices/UIFloatTips.h"

#include "ui/root/UIMgr.h"

namespace UI {

void UIFloatTips::OnLoad() {
    // The loaded object may be a copy of an earlier layer with toasts. Remove the copied toasts.
    Qelt::UIMgr::RemoveAllChilds(gameObject());
    // Toasts requested before loading finished get their parent now.
    for (const auto& toast : toasts_) toast->SetParent();
}

void UIFloatTips::FloatMsg(const FloatTips::Msg& msg) {
    if (current_) current_->ForceHideFloatMsg();
    current_ = CreateUISingleTip();
    current_->FloatMsg(msg);
}

void UIFloatTips::ClearCurSingleTip(const UISingleFloatTips& tip) {
    // An older toast that ends late must not clear its successor.
    if (current_.Get() == &tip) current_ = nullptr;
}

UISingleFloatTips& UIFloatTips::CreateUISingleTip() {
    const auto free = std::ranges::find_if(toasts_, &UISingleFloatTips::IsActionEnd);
    return free == toasts_.end() ? Clone() : **free;
}

UISingleFloatTips& UIFloatTips::Clone() {
    std::string name = Format("UISingleFloatTips{0}", toasts_.size());
    UISingleFloatTips& toast = *toasts_.emplace_back(std::make_unique<UISingleFloatTips>());
    toast.Initialize(std::move(name), nullptr);
    return toast;
}

}  // namespace UI
