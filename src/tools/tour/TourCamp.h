#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The second panel of the tour. Its buttons open the message boxes and tips of `UITools`.
class TourCamp final : public TourPanel {
private:
    void OnLoad() override;
};

}  // namespace Tour
