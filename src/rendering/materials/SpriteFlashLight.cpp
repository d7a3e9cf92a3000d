/*
 * Exposes the light's settings as fields and copies them unchanged to the shader's properties.
 * Changed fields reach the shared material only through `ApplyEdits` of the base class, which
 * writes the color and then calls `WriteValues`.
 */
#include "rendering/materials/SpriteFlashLight.h"

REGISTER_TYPE(SpriteFlashLight);

void SpriteFlashLight::Describe(Fields& fields) {
    ImageEffect::Describe(fields);
    fields.Field("angle", &SpriteFlashLight::angle);
    fields.Field("width", &SpriteFlashLight::width);
    fields.Field("flashTime", &SpriteFlashLight::flashTime);
    fields.Field("delayTime", &SpriteFlashLight::delayTime);
    fields.Field("loopInterval", &SpriteFlashLight::loopInterval);
}

void SpriteFlashLight::WriteValues(Material& material) const {
    material.SetFloat(m_Angle, angle);
    material.SetFloat(m_Width, width);
    material.SetFloat(m_FlashTime, flashTime);
    material.SetFloat(m_DelayTime, delayTime);
    material.SetFloat(m_LoopInterval, loopInterval);
}
