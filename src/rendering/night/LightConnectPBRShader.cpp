/*
 * Publishes a list of lights as global shader values. `SetUp` checks the first light, stores the
 * lights' objects and turns the keyword on; `EachFrame` then sends directions, colors and
 * intensities. All components write the same globals, so the last one to run in a frame determines
 * them. `gLinks` records who is still active, so that the keyword stays on until the last
 * component is disabled.
 */
#include "rendering/night/LightConnectPBRShader.h"

#include <set>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(LightConnectPBRShader);

namespace {

constexpr char kLinkedKeyword[] = "ADDLIGHT_ON";
constexpr char kCount[] = "_PBRLightNum";

/// The enabled components that set lights.
Immortal<std::set<const LightConnectPBRShader*>> gLinks;

}  // namespace

void LightConnectPBRShader::Describe(Fields& fields) { fields.Field("lights", &LightConnectPBRShader::lights); }

void LightConnectPBRShader::SetUp() {
    if (lights.empty() || !lights.front()) return;
    // The objects are taken only here. A light replaced later would send its own color with the
    // old object's direction until the next `SetUp`.
    for (size_t i = 0; i < kMostLights; ++i)
        lightTfs[i] = i < lights.size() && lights[i] ? &lights[i]->Owner() : nullptr;
    Material::Globals().EnableKeyword(kLinkedKeyword);
    settingsComplete = true;
}

void LightConnectPBRShader::WhenEnabled() {
    // Needed again after `WhenCreated`, because `WhenDisabled` may have turned the keyword off.
    SetUp();
    if (settingsComplete) gLinks->insert(this);
}

void LightConnectPBRShader::EachFrame() {
    if (!settingsComplete) return;
    if (lights.size() > kMostLights) WarnOnce("only the first four lights are used");
    const size_t count = std::min(lights.size(), kMostLights);

    // The arrays are sent at full length, so zeros overwrite earlier values in unused places.
    std::array<Vector4, kMostLights> lightDirsV4{};
    std::array<Vector4, kMostLights> lightColors{};
    std::array<float, kMostLights> lightIntensitys{};
    for (size_t i = 0; i < count; ++i) {
        if (!lights[i] || !lightTfs[i]) {
            WarnOnce("one of the lights is missing");
            // The place stays empty but is counted: with the second of three lights missing, the
            // count is still 3.
            continue;
        }
        const Color color = lights[i]->color;
        lightDirsV4[i] = Vector4::FromXYZ(-lightTfs[i]->Forward(), 1);
        lightColors[i] = {color.r, color.g, color.b, color.a};
        lightIntensitys[i] = lights[i]->intensity;
    }

    Material& globals = Material::Globals();
    globals.SetInt(kCount, static_cast<int>(count));
    globals.SetVectors("_PBRLightsDir", lightDirsV4);
    globals.SetVectors("_PBRLightsColor", lightColors);
    globals.SetFloats("_PBRLightsIntensity", lightIntensitys);
}

void LightConnectPBRShader::WhenDisabled() {
    const bool wasLinked = gLinks->erase(this) > 0;
    if (!gLinks->empty()) return;
    // Reset the number of lights. Otherwise these lights would be visible for a frame when another component enables
    // the keyword.
    if (wasLinked) Material::Globals().SetInt(kCount, 0);
    // This also runs if the component was not in `gLinks`, because `SetUp` turns the keyword on at
    // creation, before the component is enabled.
    Material::Globals().DisableKeyword(kLinkedKeyword);
}

void LightConnectPBRShader::WarnOnce(std::string_view fault) {
    // Both warnings share one flag, so each component logs just the first fault it meets.
    if (!std::exchange(warned_, true)) Log::Warning(Format("LightConnectPBRShader on {0}: {1}", Owner().Path(), fault));
}
