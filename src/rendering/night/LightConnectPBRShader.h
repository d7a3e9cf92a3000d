#pragma once

#include <array>
#include <vector>

#include "engine/maths/Vector4.h"
#include "engine/scene/Component.h"

class Light;

/// Adds up to four lights to surfaces with the shader "Shaders/Lit/Polished". The lights need not be enabled. The
/// component sets the keyword "ADDLIGHT_ON". In each frame, it publishes the global shader values "_PBRLightNum",
/// "_PBRLightsDir" (the directions towards the lights), "_PBRLightsColor" and "_PBRLightsIntensity".
class LightConnectPBRShader final : public Component {
public:
    static constexpr size_t kMostLights = 4;

    static void Describe(Fields& fields);

    /// Set the lights before the component is enabled. The first light is required. If another light is missing, its
    /// values are zeros. Only the first `kMostLights` lights are used.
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
