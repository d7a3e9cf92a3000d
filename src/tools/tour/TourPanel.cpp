#include "tools/tour/TourPanel.h"

#include "core/localization/LocalizationMgr.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

using UI::WndMgr;

std::string TourPanel::TextOf(std::string_view name) {
    return Qelt::Localization::LocalizationMgr::Get(Format("LC_TOUR_{0}", name));
}

void TourPanel::GoBack() {
    // Closed message boxes stay on the stack above this panel, so pop until this panel is removed. If this panel was
    // popped earlier and shown again, it is not on the stack. Then hide it by its name.
    const auto isStacked = [this] { return std::ranges::count(WndMgr::Stack(), Name()) > 0; };
    if (!isStacked()) WndMgr::Hide<TourPanel>(Name());
    while (isStacked()) WndMgr::Pop();
}

}  // namespace Tour
