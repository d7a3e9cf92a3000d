#pragma once

#include "engine/scene/Component.h"

/// Sets the orthographic size of the main camera by the height of its pose, so that a larger army fits on the screen.
/// Every screen shows at least the area that a 9:16 screen shows.
class BattleLens final : public Component {
private:
    void WhenEnabled() override { Fit(); }
    /// Updates the size at once, so that the caller can convert positions to the screen after it has set a pose.
    void WhenPlaced() override { Fit(); }
    void LateInFrame() override { Fit(); }

    void Fit();
};
