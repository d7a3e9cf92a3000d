#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The last panel: a pop-up, a question whose answer is logged, a cool-down, and toasts.
class TourTent final : public TourPanel {
private:
    void OnLoad() override;

    static void Ask();
    static void OfferTooSoon();
    /// Uses the next toast style for each toast.
    void RaiseToast(std::string_view textName);

    int toastCount_ = 0;
};

}  // namespace Tour
