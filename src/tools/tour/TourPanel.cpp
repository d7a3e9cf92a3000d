#include "tools/tour/TourPanel.h"

#include "core/localization/LocalizationMgr.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

using UI::WndMgr;

std::string TourPanel::TextOf(std::string_view name) {
    return Qelt::Localization::LocalizationMgr::Get(Format("LC_TOUR_{0}", name));
}

void TourPanel::GoBack() {
    const auto isStacked = [this] { return std::ranges::count(WndMgr::Stack(), Name()) > 0; };
    // A panel that was popped and then shown again is not on the stack.
    if (!isStacked()) WndMgr::Hide<TourPanel>(Name());
    // Closed message boxes may still be on the stack above this panel. Pop them too.
    while (isStacked()) WndMgr::Pop();
}

}  // namespace Tour
