#pragma once

#include <array>
#include <vector>

#include "engine/maths/Vector4.h"
#include "engine/scene/Component.h"

class Light;

/// Sets the lights of the shader "Shaders/Lit/Polished". The lights need not be enabled. In each frame, this component
/// publishes global shader values: "_PBRLightNum", and the arrays "_PBRLightsDir" (directions towards the light),
/// "_PBRLightsColor" and "_PBRLightsIntensity". The keyword "ADDLIGHT_ON" is on while at least one component with valid
/// lights is enabled.
class LightConnectPBRShader final : public Component {
public:
    static constexpr size_t kMostLights = 4;

    static void Describe(Fields& fields);

    /// Set the lights before the component is enabled. If the first light is missing at that time, the component does
    /// nothing. If another light is missing, its values are zeros. Only the first `kMostLights` lights are used. The
    /// component logs at most one warning.
    std::vector<Ref<Light>> lights;

private:
    void WhenCreated() override { SetUp(); }
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override { WhenDisabled(); }

    void SetUp();
    void WarnOnce(std::string_view fault);

    std::array<Ref<SceneObject>, kMostLights> lightTfs;
    bool settingsComplete = false;
    bool warned_ = false;
};
