#include "app/settings/UIAccountChoose.h"

#include "ui/panels/WndMgr.h"

namespace UI {

void UIAccountChoose::OnLoad() {
    AddButton("Root/Button", GameAudioID::ui_panel_common_open, [] { WndMgr::Show<UIAccountConnect>(); });
    AddClose("Root/Close");
    SetTextAt("Root/Text", "Link Account");
}

void UIAccountConnect::OnLoad() {
    AddButton("Root/Button", GameAudioID::ui_button_click, Bind(this, &UIAccountConnect::Hide));
    AddClose("Root/Close");
    // The spelling mistakes in this text are intended.
    SetTextAt("Root/Text",
              "We recommend your connect your account to Fackbook to be able to play in Arena mode and save your game "
              "progress.");
    SetTextAt("Root/Stone/Text", "X50");
    SetTextAt("Root/Coin/Text", "X50");
}

}  // namespace UI
