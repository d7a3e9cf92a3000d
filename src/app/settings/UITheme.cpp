/*
 * Two panels work as a pair. A tap in the list stores the item's number in the static
 * `_itemNumber` and opens `UIThemeItem`, whose `OnShown` turns the number into an image and a
 * text.
 */
#include "app/settings/UITheme.h"

#include "engine/ui/graphics/Image.h"
#include "ui/panels/WndMgr.h"
#include "ui/widgets/UICmpTools.h"

namespace UI {

void UITheme::OnLoad() {
    AddWayToTheme("Root/BG/View/Item1/Tip", 1);
    AddWayToTheme("Root/BG/View/Item2/Tip", 2);
    AddWayToTheme("Root/BG/View/Item2", 2);
    SetTextAt("Root/BG/View/Item1/Title/Text", "Plain Of War");
    SetTextAt("Root/BG/View/Item2/Title/Text", "Frost Garden");
    AddClose("Root/Close", GameAudioID::ui_panel_common_open);
}

void UITheme::AddWayToTheme(std::string_view path, int itemNumber) {
    AddButton(path, GameAudioID::ui_panel_common_open, [itemNumber] {
        // Set the number before the panel opens, because `UIThemeItem::OnShown` reads it.
        _itemNumber = itemNumber;
        WndMgr::Show<UIThemeItem>();
    });
}

void UIThemeItem::OnLoad() {
    AddClose("Root/Button");
    AddClose("Root/Close");
}

void UIThemeItem::OnShown() {
    SettingPanel::OnShown();
    // With 0, neither line matches and the panel keeps the image and text it had.
    if (UITheme::_itemNumber == 1) ShowTheme("BG_detail03", "Plain Of War");
    if (UITheme::_itemNumber == 2) ShowTheme("BG_detail02", "WOW!");
}

void UIThemeItem::ShowTheme(const std::string& sprite, std::string text) {
    UICmpTools::SetImage(GetComponent<Image>("Root/Img"), "SettingSpriteBGAtlas", sprite, /*asyncMode=*/false);
    SetTextAt("Root/Text", std::move(text));
}

}  // namespace UI
