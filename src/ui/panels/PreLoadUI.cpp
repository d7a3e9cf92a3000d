// Apart from the manager, because it knows the panels of every screen.

#include "app/settings/UIGameSetting.h"
#include "ui/notices/GetResources.h"
#include "ui/notices/UIPopTips.h"
#include "ui/panels/WndMgr.h"

namespace UI {

void WndMgr::PreLoadUI() {
    PreLoad<UIGameSetting>();
    PreLoad<GetResources>();
    PreLoad<UIPopTips>();
}

}  // namespace UI
