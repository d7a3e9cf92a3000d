#pragma once

#include "rendering/materials/ImageEffect.h"

/// A line round the paint of an image. It may lie outside the image's rect.
class SpriteOutline final : public ImageEffect {
public:
    static constexpr std::string_view m_SampleRange = "_SampleRange";
    static constexpr std::string_view m_Intensity = "_Intensity";
    /// The shader draws no wider line.
    static constexpr float kMaxWidth = 16;

    static void Describe(Fields& fields);

    SpriteOutline() : ImageEffect("Materials/SpriteOutline", /*reach=*/kMaxWidth + 1) {}

    /// In texels of the sprite.
    float width = 2;
    /// Multiplies the line's opacity.
    float intensity = 1;

private:
    void WriteValues(Material& material) const override;
};
