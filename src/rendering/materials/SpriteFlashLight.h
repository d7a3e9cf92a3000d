#pragma once

#include "rendering/materials/ImageEffect.h"

/// Repeatedly moves a band of light across an image.
class SpriteFlashLight final : public ImageEffect {
public:
    static constexpr std::string_view m_Angle = "_Angle";
    static constexpr std::string_view m_Width = "_Width";
    static constexpr std::string_view m_FlashTime = "_FlashTime";
    static constexpr std::string_view m_DelayTime = "_DelayTime";
    static constexpr std::string_view m_LoopInterval = "_LoopInterval";

    static void Describe(Fields& fields);

    SpriteFlashLight() : ImageEffect("Materials/SpriteFlashLight", /*margin=*/0) {}

    /// The tilt of the band in degrees. 90 is vertical; larger angles lean to the right.
    float angle = 100;
    /// The band's width as a fraction of the sprite's width.
    float width = 0.5f;
    /// Duration of one pass, in seconds of game time.
    float flashTime = 0.5f;
    /// The game time at which the first pass starts, in seconds. The light moves across all images at the same time.
    float delayTime = 0.5f;
    /// Pause between two passes, in seconds of game time.
    float loopInterval = 2;

private:
    void WriteValues(Material& material) const override;
};
