/*
 * Builds a tab bar from its template, marks the selected tab and switches between the home, shop
 * and hero pages. A tap goes through `OnClickTab` to `CloseOtherWin`, which compares the target
 * with the name given to `Show` and then swaps the pages. The bars are separate objects, but the
 * callback for `Close` is one global value.
 */
#include "game/screens/bars/UIMainBottom.h"

#include "base/Immortal.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/ResourceDict.h"
#include "core/resources/ResourceMgr.h"
#include "engine/ui/UiRect.h"
#include "foundation/audio/GameAudioID.h"
#include "game/progress/ClientJumpMgr.h"
#include "game/screens/heroes/UIHero.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/shop/UIShop.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {
namespace {

constexpr int kHeroesJump = 1;
constexpr int kShopJump = 2;

struct TabLook {
    /// The path of the object that is shown while the tab is not selected. The object for the selected tab has the same
    /// path with "1" at its end.
    const char* path;
    const char* labelKey;
};

/// Indexed by `UIMainBottom::Tab`.
constexpr TabLook kTabLooks[] = {
    {"Buttom/Home", "ui_main_btn_home"},      {"Buttom/Shop", "ui_main_btn_shop"},
    {"Buttom/Heros", "ui_main_btn_hero"},     {"Buttom/Headhunt", "ui_main_btn_mail"},
    {"Buttom/Arena", "ui_main_btn_alliance"},
};

Immortal<Callback<>> gTabBarCallback;

template <class Page>
void SwitchTo() {
    // Keep the visible page if the new one is not loaded, because the visible page has the only tab bar.
    if (!WndMgr::EnsureLoaded<Page>()) return UITools::UnopenTips();
    // Hiding must come before showing. `UIHero` clears the shop callback of the shared currency
    // bar when it is hidden, which could otherwise wipe the callback that the new page has just
    // set.
    for (const char* page : {"UIMainView", "UIShop", "UIHero"}) {
        if (const Ref<UIBase> panel = WndMgr::Get(page)) panel->Hide();
    }
    WndMgr::Show<Page>();
}

}  // namespace

std::unique_ptr<UIMainBottom> UIMainBottom::Creat(Ref<SceneObject> parent) {
    auto bar = std::make_unique<UIMainBottom>();
    bar->bottomObj_ = Qelt::ResourceMgr::LoadGameObject(ResourceDict::UIWndVt6Demo("Common/MainBottom/Buttom"));
    bar->bottomObj_->SetName("MainBottom");
    bar->bottomObj_->SetParent(parent);
    UiRect& rect = *bar->bottomObj_.Get<UiRect>();
    rect.SetAnchoredPosition({0, 147});
    rect.SetSizeDifference({0, 293});
    return bar;
}

void UIMainBottom::SetClickCallBack(Callback<> action) { *gTabBarCallback = std::move(action); }

// Each tab has two objects, and one of them is visible: for a selected shop tab, `Buttom/Shop1` is
// shown and `Buttom/Shop` is hidden. Both get the label and the handler.
void UIMainBottom::Show(Tab selected, std::string panelName) {
    nowPanelName_ = std::move(panelName);
    for (const Tab tab : {kHome, kShop, kHeroes, kMail, kAlliance}) {
        const std::string path = kTabLooks[tab].path;
        const View unselectedLook = bottomObj_[path];
        const View selectedLook = bottomObj_[path + "1"];
        unselectedLook.Show(tab != selected);
        selectedLook.Show(tab == selected);
        for (const View& look : {unselectedLook, selectedLook}) {
            look["Img/Text"].SetText(Qelt::Localization::LocalizationMgr::Get(kTabLooks[tab].labelKey));
            // `Show` can run again on the same objects, so the old handler is removed first.
            // Otherwise one tap could switch pages several times.
            UITools::RemoveListenr(Qelt::EventTriggerType::Click, look.Object());
            look.OnClick([bar = Ref(this), tab] {
                if (bar) bar->OnClickTab(tab);
            });
        }
    }
}

void UIMainBottom::Close() {
    // The callback is taken out before it runs, so it is used once, and a new callback set during
    // the call is kept.
    std::exchange(*gTabBarCallback, nullptr)();
    nowPanelName_.clear();
}

void UIMainBottom::CloseOtherWin(const std::string& panelName) {
    // After `Close` the stored name is empty, so this test no longer stops a switch. A name that
    // matches none of the three pages does nothing.
    if (!nowPanelName_.empty() && nowPanelName_ == panelName) return;
    if (panelName == "UIMainView") SwitchTo<UIMainView>();
    if (panelName == "UIShop") SwitchTo<UIShop>();
    if (panelName == "UIHero") SwitchTo<UIHero>();
}

void UIMainBottom::OnClickTab(Tab tab) {
    GameScreen::PlaySound(GameAudioID::ui_toggle);
    switch (tab) {
        case kHome: return CloseOtherWin("UIMainView");
        case kShop:
            // The shop and hero tabs switch only if `Jump` returns true, while the home tab
            // switches without asking.
            if (ClientJumpMgr::I().Jump(kShopJump)) CloseOtherWin("UIShop");
            return;
        case kHeroes:
            if (ClientJumpMgr::I().Jump(kHeroesJump)) CloseOtherWin("UIHero");
            return;
        case kMail:
        case kAlliance: return UITools::UnopenTips();
    }
}

}  // namespace UI
