#pragma once

#include "rendering/shadows/SelfShadow.h"

/// Self shadows from `mainLight`, rendered before each picture of the camera on its own object.
class CustomSelfShadowForCamera final : public SelfShadow {
public:
    static void Describe(Fields& fields);

    /// The layers that cast shadows.
    int ShadowRenderMask = 0;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void BeforeCameraDraws() { DepthPass(ShadowRenderMask); }

    Ref<Camera> watched_;
};
