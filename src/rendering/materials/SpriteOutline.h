#pragma once

#include "rendering/materials/ImageEffect.h"

/// Draws an outline around the visible parts of an image. The outline may be outside the image's rect.
class SpriteOutline final : public ImageEffect {
public:
    static constexpr std::string_view m_SampleRange = "_SampleRange";
    static constexpr std::string_view m_Intensity = "_Intensity";
    /// The largest width that the shader can draw.
    static constexpr float kMaxWidth = 16;

    static void Describe(Fields& fields);

    SpriteOutline() : ImageEffect("Materials/SpriteOutline", /*margin=*/kMaxWidth + 1) {}

    /// In texels of the sprite.
    float width = 2;
    /// A factor for the outline's opacity.
    float intensity = 1;

private:
    void WriteValues(Material& material) const override;
};
