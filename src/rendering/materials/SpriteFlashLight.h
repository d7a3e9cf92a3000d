#pragma once

#include "rendering/materials/ImageEffect.h"

/// A band of light that sweeps over an image, again and again.
class SpriteFlashLight final : public ImageEffect {
public:
    static constexpr std::string_view m_Angle = "_Angle";
    static constexpr std::string_view m_Width = "_Width";
    static constexpr std::string_view m_FlashTime = "_FlashTime";
    static constexpr std::string_view m_DelayTime = "_DelayTime";
    static constexpr std::string_view m_LoopInterval = "_LoopInterval";

    static void Describe(Fields& fields);

    SpriteFlashLight() : ImageEffect("Materials/SpriteFlashLight", /*reach=*/0) {}

    /// Degrees between the band and the sprite's lower edge: 90 stands upright, more leans to the right.
    float angle = 100;
    /// As a share of the sprite's width.
    float width = 0.5f;
    /// Game seconds that one sweep takes.
    float flashTime = 0.5f;
    /// Game seconds before the first sweep.
    float delayTime = 0.5f;
    /// Game seconds from the end of one sweep to the next.
    float loopInterval = 2;

private:
    void WriteValues(Material& material) const override;
};
