#pragma once

#include <array>
#include <vector>

#include "engine/maths/Vector4.h"
#include "engine/scene/Component.h"

class Light;

/// Publishes its lights in each frame as global shader values: "_PBRLightNum" and the arrays "_PBRLightsDir"
/// (directions towards the light), "_PBRLightsColor" and "_PBRLightsIntensity". The keyword "ADDLIGHT_ON" is set while
/// any of these components is enabled. The shader "Shaders/Lit/Polished" uses the values, even if the lights themselves
/// are not enabled.
class LightConnectPBRShader final : public Component {
public:
    static constexpr size_t kMostLights = 4;

    static void Describe(Fields& fields);

    /// Set the lights before the component is enabled. If the first one is missing then, none are published. Lights
    /// after the first `kMostLights` are ignored, and other missing lights are published as zeros. Only the first such
    /// problem is logged.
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
