// The part of `WndMgr` that depends on the screens of the game.

#include "app/settings/UIGameSetting.h"
#include "game/screens/Screens.h"
#include "game/screens/heroes/UIHero.h"
#include "game/screens/heroes/UISoliderInfoPop.h"
#include "game/screens/home/UIFakeWarRewardPop.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/level/UISettlement.h"
#include "game/screens/shop/UIShop.h"
#include "ui/notices/GetResources.h"
#include "ui/notices/UIPopTips.h"
#include "ui/panels/WndMgr.h"

namespace UI {

// A panel with the sorting order `Auto` gets its canvas order when its object is set up, so
// preloading a panel also affects whether it lies in front of panels that are loaded later.
void WndMgr::PreLoadUI() {
    Screens::Connect();
    PreLoad<UIMainView>();
    PreLoad<UIShop>();
    PreLoad<UIHero>();
    PreLoad<UISoliderInfoPop>();
    PreLoad<UILevel>();
    PreLoad<UIGameSetting>();
    PreLoad<UIFakeWarRewardPop>();
    PreLoad<GetResources>();
    // This panel replaces its automatic order with a fixed one in `OnShown`, so that it stays in
    // front despite its early load.
    PreLoad<UIPopTips>();
    PreLoad<UISettlement>();
}

}  // namespace UI
