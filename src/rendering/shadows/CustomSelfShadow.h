#pragma once

#include "rendering/shadows/SelfShadow.h"

/// Renders the depth map of `SelfShadow` once per frame, for all cameras. Uses the light on this component's object.
class CustomSelfShadow final : public SelfShadow {
private:
    void WhenEnabled() override;
    void LateInFrame() override;
};
