#include "app/account/LoginPanel.h"

#include <algorithm>

#include "base/Utf.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Text.h"
#include "game/screens/GameScreen.h"
#include "ui/input/PointerListener.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/WndMgr.h"

namespace UI {

using Qelt::Localization::LocalizationMgr;

namespace {

/// Labels are cut off at this length: the rest would not be visible, but would still be laid out.
constexpr size_t kLongestLabel = 100;

/// True if a screen of the game is open. Such a screen covers the blurred background, so login panels then show their
/// own backdrop.
bool IsGameOpen() {
    return std::ranges::any_of(WndMgr::Stack(), [](const std::string& name) {
        const Ref<GameScreen> screen = WndMgr::Get<GameScreen>(name);
        return screen && screen->IsShow();
    });
}

}  // namespace

void LoginPanel::CloseAll() {
    for (const std::string& name : std::vector(WndMgr::Stack())) {
        if (WndMgr::Get<LoginPanel>(name)) WndMgr::Hide(name);
    }
}

void LoginPanel::OnShown() {
    UIBase::OnShown();
    ShowChild("Backdrop", IsGameOpen());
    Refresh();
}

void LoginPanel::SetTitle(std::string_view key) {
    SetLabel(*gameObject(), "Animation/TitlPanel/UIBoxH/Title", LocalizationMgr::Get(key));
}

void LoginPanel::ShortenCard(float spare) {
    UiRect& card = *GetComponent<UiRect>("Animation");
    if (!fullHeight_) fullHeight_ = card.Size().y;
    card.SetSize(1, *fullHeight_ - spare);
}

void LoginPanel::SetTap(SceneObject& object, Callback<> answer) {
    Qelt::UIEvent& clicks = object.GetComponent<Qelt::PointerListener>()->onClick();
    clicks.Clear();
    if (!answer) return;
    clicks.Add([answer](Ref<SceneObject>, const PointerEvent& event) {
        if (!event.dragging) answer();
    });
}

void LoginPanel::SetLabel(const SceneObject& cell, std::string_view path, std::string_view text) {
    cell.Find(path)->GetComponent<Text>()->SetText(std::string(Utf::Substring(text, 0, kLongestLabel)));
}

void LoginPanel::Confirm(std::string_view title, std::string_view question, Callback<> whenConfirmed) {
    const MsgBoxBtnParam confirm{.str = LocalizationMgr::Get("LC_MENU_confirm_cap"),
                                 .func = [whenConfirmed](const std::any&) { whenConfirmed(); }};
    const MsgBoxBtnParam cancel{.str = LocalizationMgr::Get("LC_MENU_cancel_cap")};
    UIMsgBox::Push(EMsgBoxType::two_nc, LocalizationMgr::Get(title), LocalizationMgr::Get(question), confirm, cancel,
                   ButtonColorGroup::GreenBlue);
}

}  // namespace UI
