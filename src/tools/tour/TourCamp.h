#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The second panel: what the shortcuts of `UITools` open.
class TourCamp final : public TourPanel {
private:
    void OnLoad() override;
};

}  // namespace Tour
