#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The second panel: shows the shortcuts of `UITools`.
class TourCamp final : public TourPanel {
private:
    void OnLoad() override;
};

}  // namespace Tour
