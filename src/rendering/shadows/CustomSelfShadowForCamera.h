#pragma once

#include "rendering/shadows/SelfShadow.h"

/// Renders the depth map of `SelfShadow` each time before the camera on this component's object draws. Uses
/// `mainLight`.
class CustomSelfShadowForCamera final : public SelfShadow {
public:
    static void Describe(Fields& fields);

    /// The layers that cast shadows. Read when the first depth map is rendered after the component was enabled.
    int ShadowRenderMask = 0;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void BeforeCameraDraws() { DepthPass(ShadowRenderMask); }

    Ref<Camera> watched_;
};
