/*
 * Puts a material on an image and pairs the image with a `SpriteAreaModifier`. `WhenCreated` finds
 * the image, loads the material and calls `WhenEnabled`, which connects them; `WhenDisabled`
 * undoes this. Subclasses supply the path, the margin and `WriteValues`.
 */
#include "rendering/materials/ImageEffect.h"

#include "base/Format.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/maths/MathsFields.h"
#include "rendering/materials/SpriteAreaModifier.h"

void ImageEffect::Describe(Fields& fields) {
    fields.Field("color", &ImageEffect::color);
    fields.Field("m_Image", &ImageEffect::m_Image);
    fields.Operation("ApplyEdits", &ImageEffect::ApplyEdits);
}

void ImageEffect::ApplyEdits() {
    if (!m_Material) return;
    m_Material->SetColor(m_Color, color);
    WriteValues(*m_Material);
}

void ImageEffect::WhenCreated() {
    if (!m_Image) m_Image = Owner().GetComponent<Image>();
    if (!m_Image) return;
    m_Material = Qelt::ResourceMgr::LoadMaterial(Format("Assets/Resources/{0}.mat", resourcePath_));
    if (!m_Material) Qelt::D::Error("{0}: there is no material \"{1}\".", Type().name, resourcePath_);
    WhenEnabled();
}

void ImageEffect::WhenEnabled() {
    if (!m_Image || !m_Material) return;
    m_Image->SetMaterial(m_Material);
    // `WhenEnabled` may run repeatedly: an existing modifier is reused instead of adding a second
    // one.
    areaModifier_ = m_Image->Owner().GetOrAddComponent<SpriteAreaModifier>();
    areaModifier_->SetMargin(margin_);
    areaModifier_->SetEnabled(true);
}

void ImageEffect::WhenDisabled() {
    if (m_Image) m_Image->SetMaterial(nullptr);
    // The modifier stays on the object, so that the next `WhenEnabled` finds it again.
    if (areaModifier_) areaModifier_->SetEnabled(false);
}
