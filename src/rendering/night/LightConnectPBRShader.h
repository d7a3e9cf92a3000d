#pragma once

#include <array>
#include <vector>

#include "engine/maths/Vector4.h"
#include "engine/scene/Component.h"

class Light;

/// Publishes its lights in each frame as global shader values: "_PBRLightNum" and the arrays "_PBRLightsDir"
/// (directions towards the light), "_PBRLightsColor" and "_PBRLightsIntensity". The keyword "ADDLIGHT_ON" is switched
/// on when a component with valid lights is created or enabled, and off when the last enabled one is disabled. The
/// shader "Shaders/Lit/Polished" uses the values, even if the lights themselves are not enabled.
class LightConnectPBRShader final : public Component {
public:
    static constexpr size_t kMostLights = 4;

    static void Describe(Fields& fields);

    /// Set the lights before the component is enabled. If the first light is missing at that time, no light is
    /// published. Lights after the first `kMostLights` are ignored. Any other missing light is published as zeros. The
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
