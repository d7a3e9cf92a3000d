#pragma once

#include "rendering/shadows/SelfShadow.h"

/// Self shadows from the light on its own object, rendered once per frame for all cameras.
class CustomSelfShadow final : public SelfShadow {
private:
    void WhenEnabled() override;
    void LateInFrame() override;
};
