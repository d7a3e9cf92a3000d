#include "app/settings/UILanguage.h"

#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Text.h"
#include "game/screens/View.h"
#include "ui/tools/UITools.h"

namespace UI {
namespace {

constexpr std::pair<const char*, std::string_view> kChoices[] = {{"Root/BG/View/GameObject/Image1", "EnCfg"},
                                                                 {"Root/BG/View/GameObject/Image2", "ChCfg"}};
constexpr Color kGreetingInUse = Color32{47, 125, 246}.ToColor();

bool IsInUse(std::string_view language) {
    return Qelt::Localization::LocalizationMgr::CurrentLanguage() == language;
}

}  // namespace

void UILanguage::UnopenTips() { UITools::UnopenTips(); }

void UILanguage::OnLoad() {
    for (const auto& [path, language] : kChoices) {
        AddButton(path, GameAudioID::ui_button_click, [language] {
            if (!IsInUse(language)) UnopenTips();
        });
    }
    AddClose("Root/Close");
}

void UILanguage::OnShown() {
    SettingPanel::OnShown();
    for (const auto& [path, language] : kChoices) {
        const std::string choice = path;
        ShowChild(choice + "/Chosen", IsInUse(language));
        GetComponent<Text>(choice + "/Speech/Text")->SetColor(IsInUse(language) ? kGreetingInUse : kSoftInk);
    }
}

}  // namespace UI
