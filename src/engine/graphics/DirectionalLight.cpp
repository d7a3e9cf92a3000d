/*
 * Lists the enabled lights in the order of enabling and hands out the last one as a `Lighting`
 * value. When that light is disabled, the one enabled before it takes over.
 */
#include "engine/graphics/DirectionalLight.h"

#include "base/Immortal.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(DirectionalLight);

namespace {

using RunningLights = std::vector<Ref<DirectionalLight>>;

}  // namespace

Color Lighting::On(Vector3 normal) const {
    // With the default light, a surface facing up gets 0.55 + 0.45 = 1, and one facing down only
    // the ambient 0.55.
    return (ambient + color * std::max(0.0f, -Dot(normal, direction))).WithAlpha(1);
}

Lighting DirectionalLight::Current() {
    if (Immortal<RunningLights>().empty()) return {};
    const DirectionalLight& light = *Immortal<RunningLights>().back();
    return {light.Owner().Forward(), light.color * light.intensity, light.ambient};
}

void DirectionalLight::Describe(Fields& fields) {
    fields.Field("color", &DirectionalLight::color);
    fields.Field("intensity", &DirectionalLight::intensity);
    fields.Field("ambient", &DirectionalLight::ambient);
}

void DirectionalLight::WhenEnabled() { Immortal<RunningLights>().emplace_back(this); }

void DirectionalLight::WhenDisabled() { std::erase(Immortal<RunningLights>(), Ref<DirectionalLight>(this)); }
