/*
 * Links the general UI code to the game's own screens. `Connect` fills the table of hooks, through
 * which panels reach the currency bar, the shop, the main view and the advert limits without
 * including those classes. `HideAll` closes the screens listed here.
 */
#include "game/screens/Screens.h"

#include "app/settings/UIGameSetting.h"
#include "app/settings/UILanguage.h"
#include "game/developer/UIGmWindow.h"
#include "game/save/GameData.h"
#include "game/screens/bars/TopResourceMgr.h"
#include "game/screens/bars/UIMain.h"
#include "game/screens/heroes/UIHero.h"
#include "game/screens/heroes/UISoliderInfoPop.h"
#include "game/screens/home/UIFakeWarRewardPop.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/level/UISettlement.h"
#include "game/screens/shop/UILotteryPop.h"
#include "game/screens/shop/UIShop.h"
#include "game/shop/AdvertReward.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

namespace UI::Screens {
namespace {

Ref<Object> ShowTopBar(SceneObject& panelRoot, int sortingOrder) {
    // The bar is returned as a plain `Object`, so the hook's users need not know its type.
    // `CloseTopBar` casts it back and accepts null.
    UITopResource& bar = Logic::TopResourceMgr::I().ShowTopRes(panelRoot, sortingOrder);
    bar.SetReturnCallBack(/*isShowReturn=*/false, nullptr);
    return &bar;
}

void CloseTopBar(Ref<Object> bar) {
    if (bar) bar.As<UITopResource>()->Close();
}

void OpenShop(bool isScrollToBottom) {
    const auto data = std::make_shared<UIShopData>();
    data->isScrollToBottom = isScrollToBottom;
    WndMgr::Show<UIShop>(data);
}

void SwitchMainCityGroups(int groupMask, bool active) {
    // Does nothing while there is no `UIMain`.
    if (const Ref<UIMain> mainCity = UIMain::I()) mainCity->SetGVActivity(groupMask, active);
}

template <class... Panels>
void HideEach() {
    // All panels are looked up before the first one is hidden, and the list holds references to
    // them meanwhile. Panels that are not there give null and are skipped.
    for (const Ref<UIBase> panel : {Ref<UIBase>(WndMgr::Get<Panels>())...}) {
        if (panel) panel->Hide();
    }
}

}  // namespace

void Connect() {
    GameHooks& hooks = GameHooks::Get();
    hooks.topBar = {.show = ShowTopBar, .close = &CloseTopBar};
    hooks.shop = {.open = &OpenShop, .placeView = &UIShop::PlaceView};
    hooks.mainView.setGroupActive = &SwitchMainCityGroups;
    // These are functions and not values, so each use reads the current state. Without a save
    // record, the last time stamp is 0.
    hooks.advert = {.leftToday = &Game::Data::AdvertReward::LeftToday,
                    .cooldownLeftMilliseconds = &Game::Data::AdvertReward::CooldownLeftMilliseconds,
                    .lastTimeStamp = [] { return Game::Data::GameData::I().ServerData().GetLastWatchAdsTimeStamp(); }};
}

void HideAll() {
    HideEach<UILanguage, UIGameSetting, UIGmWindow>();
    HideEach<UIMsgBoxs, UILotteryPop, UISoliderInfoPop, UIFakeWarRewardPop, UISettlement, UILevel, UIHero, UIShop,
             UIMainView>();
}

}  // namespace UI::Screens
