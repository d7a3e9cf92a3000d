#pragma once

#include "engine/ui/graphics/Image.h"

namespace Qelt::UI {

DESCRIBED_ENUM(ImageBlendType, Multiply, Overlay);

/// An image that can be grey. Where a mask covers the image, a colour can be blended in, by multiplication or as an
/// overlay.
class QeltImage : public Image {
public:
    using BlendType = ImageBlendType;

    static void Describe(Fields& fields);

    /// Sets the shared grey material on any image. Does nothing if the grey shader does not exist.
    static void SetSpriteGrey(Image& image);
    /// Sets the default material on any image.
    static void SetSpriteNormal(Image& image);

    BlendType blendType() const { return blendType_; }
    void SetBlendType(BlendType type);
    bool Grey() const { return grey_; }
    void SetGrey(bool grey);

    /// Changes the image's material. Without an explicit material, this affects all images of the same blend type.
    void SetMaskSprite(Ref<Sprite> mask);
    /// Changes the image's material. Without an explicit material, this affects all images of the same blend type.
    void SetMaskColor(Color color);

    /// Returns the material that was set. If none was set, returns the shared material of the blend type or, if that
    /// does not exist, the default material.
    Ref<Material> GetMaterial() override;

private:
    /// Included in `Describe`, so that a copy of a grey image is marked as grey too.
    bool grey_ = false;
    BlendType blendType_ = BlendType::Multiply;
};

}  // namespace Qelt::UI
