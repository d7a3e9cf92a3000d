#pragma once

#include "rendering/shadows/SelfShadow.h"

/// Self shadows from the light on its own object, drawn once in each frame for all cameras.
class CustomSelfShadow final : public SelfShadow {
private:
    void WhenEnabled() override;
    void LateInFrame() override;
};
