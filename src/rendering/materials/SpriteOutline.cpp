/*
 * Passes two settings to the shader. The mesh margin comes from `kMaxWidth`, so a new width needs
 * no new mesh.
 */
#include "rendering/materials/SpriteOutline.h"

REGISTER_TYPE(SpriteOutline);

void SpriteOutline::Describe(Fields& fields) {
    ImageEffect::Describe(fields);
    fields.Field("width", &SpriteOutline::width);
    fields.Field("intensity", &SpriteOutline::intensity);
}

void SpriteOutline::WriteValues(Material& material) const {
    material.SetFloat(m_SampleRange, width);
    material.SetFloat(m_Intensity, intensity);
}
