#pragma once

#include "engine/scene/Component.h"

/// Sets the orthographic size of the main camera. The size depends on the camera's height, because later levels have a
/// higher camera and larger armies. Every screen shows at least the area that a 9:16 screen shows.
class BattleLens final : public Component {
private:
    void WhenEnabled() override { Fit(); }
    /// Called as soon as the camera is moved, so that code can then convert world positions to the screen in the same
    /// frame.
    void WhenPlaced() override { Fit(); }
    void LateInFrame() override { Fit(); }

    void Fit();
};
