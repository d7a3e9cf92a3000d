/*
 * Connects buttons to handlers that work through the static managers for localization, message
 * boxes and panels. Changing the language also hides and shows this panel, so that handler is
 * bound to `this`; the others need no instance.
 */
#include "tools/tour/TourGate.h"

#include <algorithm>

#include "core/localization/LocalizationMgr.h"
#include "engine/graphics/Camera.h"
#include "tools/tour/TourCamp.h"
#include "ui/notices/GetResources.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

void TourGate::OnLoad() {
    TourPanel::OnLoad();
    AddButton("Language", Bind(this, &TourGate::ChangeLanguage));
    AddButton("Speech", MakeSpeech);
    AddButton("Cable", [] { UI::UIMsgBox::PushNetDisconnectBox(); });
    AddButton("Coins", ThrowCoins);
    AddButton("Next", [] { UI::WndMgr::Show<TourCamp>(); });
}

void TourGate::ChangeLanguage() {
    using Qelt::Localization::LocalizationMgr;
    const auto& languages = LocalizationMgr::Languages;
    const auto current = std::ranges::find(languages, LocalizationMgr::CurrentLanguage()) - std::begin(languages);
    // The modulo wraps around: with 3 languages, index 2 is followed by (2 + 1) % 3 = 0.
    LocalizationMgr::SetCurrentLanguage(languages[(current + 1) % std::size(languages)]);
    Hide();
    Show();
}

void TourGate::MakeSpeech() {
    UI::UIMsgBox::Push(UI::EMsgBoxType::two, TextOf("long_title"), TextOf("long_text"),
                       UI::MsgBoxBtnParam{TextOf("long_button")}, UI::MsgBoxBtnParam{TextOf("leave")},
                       UI::ButtonColorGroup::GreenBlue);
}

void TourGate::ThrowCoins() {
    const Ref<UI::GetResources> coins = UI::WndMgr::Show<UI::GetResources>();
    const SceneObject& eye = Camera::Main()->Owner();
    // Three calls, 2.5 units apart along the camera's right axis and 6 units below it, pass the
    // numbers 7, 12 and 17.
    for (const int step : {-1, 0, 1})
        coins->UpdateData(eye.Position() + eye.Right() * step * 2.5f - eye.Up() * 6, 12 + step * 5);
}

}  // namespace Tour
