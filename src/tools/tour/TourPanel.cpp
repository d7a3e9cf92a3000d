#include "tools/tour/TourPanel.h"

#include "core/localization/LocalizationMgr.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

using UI::WndMgr;

std::string TourPanel::TextOf(std::string_view name) {
    return Qelt::Localization::LocalizationMgr::Get(Format("LC_TOUR_{0}", name));
}

void TourPanel::GoBack() {
    // Closed boxes stay on the stack above this panel, so pop until the panel itself is removed. A panel that was
    // popped before is not on the stack, even if it is shown again, and must be hidden by its name.
    const auto isStacked = [this] { return std::ranges::count(WndMgr::Stack(), Name()) > 0; };
    if (!isStacked()) WndMgr::Hide<TourPanel>(Name());
    while (isStacked()) WndMgr::Pop();
}

}  // namespace Tour
