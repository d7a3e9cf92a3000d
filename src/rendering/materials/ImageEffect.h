#pragma once

#include "engine/ui/graphics/Image.h"

class SpriteFence;

/// Draws an image with an effect's material for as long as the component is enabled:
///
///     "Image": {"sprite": "Assets/card.png"}, "SpriteFlashLight": {}
///
/// All effects of a kind share one material, which shows the values stored in its file. A component's own values reach
/// it only by `ApplyEdits`, and then show on all of them.
class ImageEffect : public Component {
public:
    static constexpr std::string_view m_Color = "_Color";

    static void Describe(Fields& fields);

    Color color = Color::White();
    /// Without one, the image of the component's own object.
    Ref<Image> m_Image;
    /// Empty without an image.
    Ref<Material> m_Material;

    /// To be called after a value was edited.
    void ApplyEdits();

protected:
    /// The material is "Assets/Resources/<resourcePath>.mat". It may paint `reach` texels beyond the sprite.
    ImageEffect(std::string_view resourcePath, float reach) : resourcePath_(resourcePath), reach_(reach) {}

    /// Writes the values beside the colour.
    virtual void WriteValues(Material& material) const = 0;

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override { WhenDisabled(); }

private:
    std::string_view resourcePath_;
    float reach_;
    Ref<SpriteFence> fence_;
};
