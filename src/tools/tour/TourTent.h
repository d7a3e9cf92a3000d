#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The last panel of the tour. Its buttons show a pop-up, a question whose answer is logged, a message box with a
/// countdown, and toasts.
class TourTent final : public TourPanel {
private:
    void OnLoad() override;

    static void Ask();
    static void OfferTooSoon();
    /// Each toast uses the next toast style.
    void RaiseToast(std::string_view textName);

    int toastCount_ = 0;
};

}  // namespace Tour
