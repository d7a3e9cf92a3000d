#pragma once

#include <array>
#include <vector>

#include "engine/maths/Vector4.h"
#include "engine/scene/Component.h"

class Light;

/// Hands its lights to every shader in each frame, as "Shaders/Lit/Polished" reads them: "_PBRLightNum", and the arrays
/// "_PBRLightsDir" (towards the light), "_PBRLightsColor" and "_PBRLightsIntensity". The keyword "ADDLIGHT_ON" tells
/// shaders that they are there, until the last link is switched off. A light need not be enabled; one that is not
/// shines through these shaders alone.
class LightConnectPBRShader final : public Component {
public:
    static constexpr size_t kMostLights = 4;

    static void Describe(Fields& fields);

    /// Taken up at creation and at each enabling, unless the first is missing. Lights beyond `kMostLights` are left out
    /// and a missing one stays zero, with one warning in all.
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
