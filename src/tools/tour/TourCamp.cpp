/*
 * Wires the panel's own buttons to boxes and tips, and "Next" to the following panel. The handlers
 * capture nothing, so they do not depend on the lifetime of this panel.
 */
#include "tools/tour/TourCamp.h"

#include "tools/tour/TourTent.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace Tour {

void TourCamp::OnLoad() {
    TourPanel::OnLoad();
    AddButton("Offer",
              [] { UITools::ShowMsgBox(TextOf("offer_text"), TextOf("offer_title"), TextOf("offer_button")); });
    AddButton("Ramble", [] { UITools::ShowMsgBox(TextOf("long_text"), TextOf("long_title"), TextOf("long_button")); });
    AddButton("Goods", [] { UITools::ShowGoodsTips(TextOf("goods_title"), TextOf("goods_button"), "goods_king"); });
    AddButton("Tip", UITools::UnopenTips);
    AddButton("Next", [] { UI::WndMgr::Show<TourTent>(); });
}

}  // namespace Tour
