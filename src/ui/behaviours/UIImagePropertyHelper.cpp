/*
 * Writes the fields to the material of the object's graphic in every frame, so a changed field
 * takes effect without a further call. The material is looked up once, in the first frame, and
 * without one the component does nothing.
 */
#include "ui/behaviours/UIImagePropertyHelper.h"

#include "engine/ui/graphics/Graphic.h"

REGISTER_TYPE(UIImagePropertyHelper);

void UIImagePropertyHelper::Describe(Fields& fields) {
    fields.Field("tilingX", &UIImagePropertyHelper::tilingX);
    fields.Field("tilingY", &UIImagePropertyHelper::tilingY);
    fields.Field("offsetX", &UIImagePropertyHelper::offsetX);
    fields.Field("offsetY", &UIImagePropertyHelper::offsetY);
    fields.Field("colorMode", &UIImagePropertyHelper::colorMode);
    fields.Field("colorScale", &UIImagePropertyHelper::colorScale);
    fields.Field("tintColorR", &UIImagePropertyHelper::tintColorR);
    fields.Field("tintColorG", &UIImagePropertyHelper::tintColorG);
    fields.Field("tintColorB", &UIImagePropertyHelper::tintColorB);
    fields.Field("tintColorA", &UIImagePropertyHelper::tintColorA);
}

void UIImagePropertyHelper::FirstFrame() {
    // The reference is not refreshed, so if the graphic gets another material later, the values
    // still go to the first one.
    if (const auto graphic = Owner().GetComponent<Graphic>()) material_ = graphic->GetMaterial();
}

void UIImagePropertyHelper::EachFrame() {
    if (!material_) return;
    // Values outside 0 to 255 wrap and are not clamped: 256 becomes 0, and -1 becomes 255.
    const auto low = [](int channel) { return static_cast<uint8_t>(channel); };
    material_->SetTextureScale(Material::kMainTexture, {tilingX, tilingY});
    material_->SetTextureOffset(Material::kMainTexture, {offsetX, offsetY});
    material_->SetFloat("_ColorMode", colorMode);
    material_->SetColor("_TintColor",
                        Color32{low(tintColorR), low(tintColorG), low(tintColorB), low(tintColorA)}.ToColor());
    material_->SetFloat("_ColorScale", colorScale);
}
