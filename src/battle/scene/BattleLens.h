#pragma once

#include "engine/scene/Component.h"

/// Sets the orthographic size of the main camera. The size depends on the camera's height, because later levels have a
/// higher camera and larger armies. Every screen shows at least the area that a 9:16 screen shows.
class BattleLens final : public Component {
private:
    void WhenEnabled() override { Fit(); }
    /// Updates the size immediately, so that the caller can convert world positions to the screen after it has moved
    /// the camera.
    void WhenPlaced() override { Fit(); }
    void LateInFrame() override { Fit(); }

    void Fit();
};
