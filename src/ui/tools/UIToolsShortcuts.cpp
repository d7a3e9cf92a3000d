/*
 * Opens popups and moves the shop view through short static calls. Each popup call packs its
 * arguments into a new shared data object and hands that to `WndMgr::Show` together with the
 * window type. The shop calls go through the `shop` entry of `GameHooks` instead. The short text
 * calls build on each other: `UnopenTips` looks up a localized text for `PopText`, which wraps it
 * for `PopTips`.
 */
#include "core/localization/LocalizationMgr.h"
#include "ui/notices/UIGoodsTips.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/notices/UIPopTips.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

void UITools::PopTips(UI::UIDataPtr data) { UI::WndMgr::Show<UI::UIPopTips>(std::move(data)); }

void UITools::PopText(std::string text) {
    const auto data = std::make_shared<UI::UIPopTipsData>();
    data->content = std::move(text);
    PopTips(data);
}

void UITools::UnopenTips() { PopText(Qelt::Localization::LocalizationMgr::Get("ui_toast_undone")); }

void UITools::ShowGoodsTips(std::string topTitle, std::string goodsBtnTitle, std::string goodsPath) {
    const auto data = std::make_shared<UI::UIGoodsTipsData>();
    data->topTitle = std::move(topTitle);
    data->goodsBtnTitle = std::move(goodsBtnTitle);
    data->goodsPath = std::move(goodsPath);
    UI::WndMgr::Show<UI::UIGoodsTips>(data);
}

void UITools::ShowMsgBox(std::string content, std::string topTitle, std::string clickTitle, Callback<> clickBtnCallBack,
                         Callback<> clickBack, const UI::UIMsgBoxsData* paramData) {
    const auto data = std::make_shared<UI::UIMsgBoxsData>();
    data->content = std::move(content);
    data->topTitle = std::move(topTitle);
    data->goodsBtnTitle = std::move(clickTitle);
    data->clickGoodBtnCallBack = std::move(clickBtnCallBack);
    data->cliclCallBack = std::move(clickBack);
    // `paramData` may be null, which means no countdown. This flag is the only thing taken from
    // it, and the pointer is not kept after the call.
    data->isCountingDown = paramData && paramData->isCountingDown;
    UI::WndMgr::Show<UI::UIMsgBoxs>(data);
}

void UITools::JumpToShop(bool isScrollToBottom) { UI::GameHooks::Get().shop.open(isScrollToBottom); }

void UITools::ShopJumpCoin() { UI::GameHooks::Get().shop.placeView({0, 0}, {0, 2434}); }

void UITools::ShopJumpStone() { UI::GameHooks::Get().shop.placeView({0, -783.25f}, {0, 1651.25f}); }
