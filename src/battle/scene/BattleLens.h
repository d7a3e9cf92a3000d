#pragma once

#include "engine/scene/Component.h"

/// On the main camera. The battle poses differ in distance, which an orthographic lens does not show; so this one sees
/// the more, the higher the pose, and a grown army still fits. Every screen shows at least what one of 9:16 does.
class BattleLens final : public Component {
private:
    void WhenEnabled() override { Fit(); }
    /// At once, so that whoever takes a pose can ask where things are seen from it.
    void WhenPlaced() override { Fit(); }
    void LateInFrame() override { Fit(); }

    void Fit();
};
