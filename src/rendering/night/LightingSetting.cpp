/*
 * Publishes the night colour of a new scene as a global shader value, which lasts until
 * LightingUpdater or another LightingSetting writes the same value.
 */
#include "rendering/night/LightingSetting.h"

#include "engine/graphics/assets/Material.h"
#include "engine/maths/MathsFields.h"
#include "rendering/night/LightingUpdater.h"

namespace Qelt::Light {

REGISTER_TYPE(LightingSetting);

void LightingSetting::Describe(Fields& fields) {
    fields.Field("mDefaultNightColor", &LightingSetting::mDefaultNightColor);
}

void LightingSetting::WhenCreated() { Material::Globals().SetColor(kNightColor, mDefaultNightColor); }

}  // namespace Qelt::Light
