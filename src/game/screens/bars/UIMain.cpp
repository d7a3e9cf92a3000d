/*
 * Finds groups of controls once and then switches them on or off by bit mask.
 */
#include "game/screens/bars/UIMain.h"

#include "ui/panels/WndMgr.h"

namespace UI {

Ref<UIMain> UIMain::I() { return WndMgr::GetProxy<UIMain>("UIMain"); }

void UIMain::OnLoadGridView() {
    m_GVObject.clear();
    // The position in this list is the group's bit, so reordering it changes the meaning of masks.
    for (const char* group : {"content/left_down_other", "content/RightMission", "content/left_top_other",
                              "content/MarList", "content/right_button", "content/right_top_rss",
                              "content/right_button2", "content/CurrentGoal", "UIConvoyInfoDelivered"}) {
        m_GVObject.push_back(GetChild(group));
    }
}

void UIMain::SetGVActivity(uint32_t groupMask, bool active) {
    for (size_t bit = 0; bit < m_GVObject.size(); ++bit) {
        // Mask 5 has bits 0 and 2 set, so it affects `content/left_down_other` and
        // `content/left_top_other`.
        if ((groupMask >> bit & 1) && m_GVObject[bit]) m_GVObject[bit]->SetActive(active);
    }
}

}  // namespace UI
