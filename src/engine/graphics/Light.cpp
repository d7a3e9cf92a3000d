/*
 * Keeps the enabled lights in a list, in the order of enabling, from which Publish packs the first
 * ones into arrays that go to the shaders as global values. A light also switches the
 * GroundShadows component on its own object. Ambient lights have a separate list, in which the
 * last entry counts.
 */
#include "engine/graphics/Light.h"

#include <array>
#include <cmath>

#include "base/Immortal.h"
#include "engine/graphics/GroundShadows.h"
#include "engine/graphics/assets/Material.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Light);
REGISTER_TYPE(AmbientLight);

namespace {

Immortal<std::vector<Ref<Light>>> gRunningLights;
Immortal<std::vector<Ref<AmbientLight>>> gRunningAmbientLights;

/// The arrays of "Shaders/Shared/Light.shader", where their content is described.
struct LightArrays {
    std::array<Vector4, Light::kMostAtOnce> places{};
    std::array<Vector4, Light::kMostAtOnce> aims{};
    std::array<Vector4, Light::kMostAtOnce> colors{};
    int count = 0;

    // Does not check for room: callers may add at most kMostAtOnce lights. Alpha becomes 1,
    // whatever the intensity did to it.
    void Add(Vector4 place, Vector4 aim, Color color) {
        places[count] = place;
        aims[count] = aim;
        colors[count++] = {color.r, color.g, color.b, 1};
    }

    void Add(const Light& light) {
        constexpr float kShortestRange = 0.001f;
        constexpr float kNoCone = -2;
        // The inverse of the range, so the default 10 gives 0.1. Directional lights get 0, by
        // which Publish recognizes them. The lower limit avoids a division by zero.
        const float reach = light.kind == LightKind::Directional ? 0 : 1 / std::max(light.range, kShortestRange);
        // The default 30 degrees give cos(15 degrees), about 0.966. The value -2 is below any
        // cosine, so it cannot be mistaken for a cone.
        const float cone =
            light.kind == LightKind::Spot ? std::cos(light.spotAngle / 2 * Maths::kDegreesToRadians) : kNoCone;
        Add(Vector4::FromXYZ(light.Owner().Position(), reach), Vector4::FromXYZ(light.Owner().Forward(), cone),
            light.color * light.intensity);
    }
};

}  // namespace

void Light::Publish() {
    const std::vector<Ref<Light>>& running = *gRunningLights;
    LightArrays lights;
    for (size_t i = 0; i < std::min(running.size(), kMostAtOnce); ++i) lights.Add(*running[i]);
    if (running.empty()) lights.Add({}, Vector4::FromXYZ(Vector3::Down(), 0), Color::White() * kUsualIntensity);

    Material& globals = Material::Globals();
    globals.SetColor("_AmbientColor", AmbientLight::Current());
    // Also true for the default sun, whose place is all zeros.
    globals.SetKeyword("SUN_ALONE", lights.count == 1 && lights.places[0].w == 0);
    globals.SetInt("_LightCount", lights.count);
    globals.SetVectors("_LightPlaces", lights.places);
    globals.SetVectors("_LightAims", lights.aims);
    globals.SetVectors("_LightColors", lights.colors);
}

void Light::Describe(Fields& fields) {
    fields.Field("kind", &Light::kind);
    fields.Field("color", &Light::color);
    fields.Field("intensity", &Light::intensity);
    fields.Field("range", &Light::range);
    fields.Field("spotAngle", &Light::spotAngle);
    fields.Field("shadows", &Light::shadows_);
}

void Light::SetShadows(LightShadows shadows) {
    shadows_ = shadows;
    // For a light that is not running, the new value is only stored until WhenEnabled applies it.
    SwitchShadows(IsRunning());
}

void Light::WhenEnabled() {
    gRunningLights->emplace_back(this);
    SwitchShadows(true);
}

void Light::WhenDisabled() {
    std::erase(*gRunningLights, Ref<Light>(this));
    SwitchShadows(false);
}

// Adds the component only when shadows are needed. Otherwise an existing one is disabled.
void Light::SwitchShadows(bool lit) {
    const bool casts = lit && kind == LightKind::Directional && shadows_ != LightShadows::None;
    const Ref<GroundShadows> shadows =
        casts ? Owner().GetOrAddComponent<GroundShadows>() : Owner().GetComponent<GroundShadows>();
    if (!shadows) return;
    shadows->soft = shadows_ == LightShadows::Soft;
    shadows->SetEnabled(casts);
}

// When the last component is disabled, the one enabled before it takes over again.
Color AmbientLight::Current() {
    const std::vector<Ref<AmbientLight>>& running = *gRunningAmbientLights;
    return running.empty() ? kUsual : running.back()->color;
}

void AmbientLight::Set(Color color) {
    // AddComponent has to run WhenEnabled at once, since the next line takes the new entry from
    // the list.
    if (gRunningAmbientLights->empty()) SceneObject::Create("Ambient Light")->AddComponent<AmbientLight>();
    gRunningAmbientLights->back()->color = color;
}

void AmbientLight::Describe(Fields& fields) { fields.Field("color", &AmbientLight::color); }

void AmbientLight::WhenEnabled() { gRunningAmbientLights->emplace_back(this); }

void AmbientLight::WhenDisabled() { std::erase(*gRunningAmbientLights, Ref<AmbientLight>(this)); }
