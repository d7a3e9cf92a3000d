#pragma once

#include "engine/ui/graphics/Image.h"

namespace Qelt::UI {

DESCRIBED_ENUM(ImageBlendType, Multiply, Overlay);

/// The framework's image: it can be grey, and it blends its colour by multiplying or as an overlay.
class QeltImage : public Image {
public:
    using BlendType = ImageBlendType;

    static void Describe(Fields& fields);

    /// Gives any image the shared grey material; nothing happens without the grey shader.
    static void SetSpriteGrey(Image& image);
    /// Gives any image the default material.
    static void SetSpriteNormal(Image& image);

    BlendType blendType() const { return blendType_; }
    void SetBlendType(BlendType type);
    bool Grey() const { return grey_; }
    void SetGrey(bool grey);

    /// Set on the image's material: without an explicit one, for all images of this blend type.
    void SetMaskSprite(Ref<Sprite> mask);
    /// Set on the image's material: without an explicit one, for all images of this blend type.
    void SetMaskColor(Color color);

    /// The explicit material, or else the shared one of the blend type; without its shader the default material.
    Ref<Material> GetMaterial() override;

private:
    /// Stored for the copies of a grey image, which have its material too.
    bool grey_ = false;
    BlendType blendType_ = BlendType::Multiply;
};

}  // namespace Qelt::UI
