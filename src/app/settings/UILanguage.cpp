#include "app/settings/UILanguage.h"

#include "ui/tools/UITools.h"

namespace UI {

void UILanguage::UnopenTips() { UITools::UnopenTips(); }

void UILanguage::OnLoad() {
    SettingPanel::OnLoad();
    AddButton("Root/BG/View/GameObject/Image1", GameAudioID::ui_button_click, nullptr);
    AddButton("Root/BG/View/GameObject/Image2", GameAudioID::ui_button_click, UnopenTips);
    AddClose("Root/Close");
}

}  // namespace UI
