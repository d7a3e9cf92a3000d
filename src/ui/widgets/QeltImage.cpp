/*
 * Chooses the material that an image is drawn with. `GetMaterial` prefers an explicit material and
 * otherwise takes the shared one for `blendType_`. `SetGrey` works by setting an explicit
 * material, while the mask setters write into whatever `GetMaterial` returns. The shared materials
 * are created at first use and then kept in `gSharedMaterials`.
 */
#include "ui/widgets/QeltImage.h"

#include "base/Immortal.h"
#include "base/SetIfNew.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltImage);

namespace {

constexpr std::string_view kBlendShader = "Wn3/UI/Image";
constexpr std::string_view kMaskTexture = "_Mask";
constexpr std::string_view kMaskColor = "_MaskColor";

// `multiply` and `overlay` use the same shader but must be separate materials, because a keyword
// applies to a whole material.
struct SharedMaterials {
    Ref<Material> grey;
    Ref<Material> multiply;
    Ref<Material> overlay;
};
Immortal<SharedMaterials> gSharedMaterials;

// If the shader is not found, `material` stays null and the next call searches again.
Ref<Material> MadeOnce(Ref<Material>& material, std::string_view shaderName) {
    if (material) return material;
    if (const Ref<Shader> shader = Shader::Find(shaderName)) material = Material::Create(shader);
    return material;
}

/// Disables the mask in the shader if the mask colour is transparent. The mask has no effect then, but would cost time
/// for every pixel.
void ReadMaskOnlyIfColored(Material& material) {
    material.SetKeyword("UNMASKED", material.GetColor(kMaskColor).a <= 0);
}

Ref<Material> BlendMaterial(Ref<Material>& shared, std::string_view keywordOn, std::string_view keywordOff) {
    if (!MadeOnce(shared, kBlendShader)) return Material::Default();
    // Exactly one of the two blend keywords must be on. This is set again at each call, not just
    // when the material is made.
    shared->EnableKeyword(keywordOn);
    shared->DisableKeyword(keywordOff);
    ReadMaskOnlyIfColored(*shared);
    return shared;
}

}  // namespace

void QeltImage::Describe(Fields& fields) {
    Image::Describe(fields);
    fields.Field("m_BlendType", &QeltImage::blendType_);
    fields.Field("mGrey", &QeltImage::grey_);
    fields.Operation("SetGrey", &QeltImage::SetGrey);
}

void QeltImage::SetSpriteGrey(Image& image) {
    if (const Ref<Material> grey = MadeOnce(gSharedMaterials->grey, "Qelt/ImageGray")) image.SetMaterial(grey);
}

void QeltImage::SetSpriteNormal(Image& image) { image.SetMaterial(Material::Default()); }

void QeltImage::SetBlendType(BlendType type) {
    if (SetIfNew(blendType_, type)) MarkMeshDirty();
}

void QeltImage::SetGrey(bool grey) {
    // An equal value ends here, so a material that other code has set in the meantime is kept.
    if (!SetIfNew(grey_, grey)) return;
    if (grey) {
        SetSpriteGrey(*this);
    } else {
        SetSpriteNormal(*this);
    }
}

void QeltImage::SetMaskSprite(Ref<Sprite> mask) {
    const Ref<Material> material = GetMaterial();
    // Do not change the default material, because other images use it. It also has no mask.
    if (material == Material::Default()) return;
    // A null `mask` clears the mask texture.
    material->SetTexture(kMaskTexture, mask ? mask->GetTexture() : nullptr);
    material->SetTexture(Material::kMainTexture, MainTexture());
}

void QeltImage::SetMaskColor(Color color) {
    const Ref<Material> material = GetMaterial();
    material->SetColor(kMaskColor, color);
    // The keyword depends on the alpha that was just set. A shared material would also be updated
    // by the next `GetMaterial`, but an explicit one is updated only here.
    ReadMaskOnlyIfColored(*material);
}

Ref<Material> QeltImage::GetMaterial() {
    // This check comes first, so an image with the grey material stays grey whatever its blend
    // type is.
    if (ExplicitMaterial()) return ExplicitMaterial();
    SharedMaterials& shared = *gSharedMaterials;
    switch (blendType_) {
        case BlendType::Multiply: return BlendMaterial(shared.multiply, "MULTIPLY", "OVERLAY");
        case BlendType::Overlay: return BlendMaterial(shared.overlay, "OVERLAY", "MULTIPLY");
    }
    // Reached only if `blendType_` holds a value outside the enum.
    return Material::Default();
}

}  // namespace Qelt::UI
