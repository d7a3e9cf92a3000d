#pragma once

#include "engine/ui/graphics/Image.h"

class SpriteAreaModifier;

/// Base of components that draw an image with a special material. The effect starts when the component is created, even
/// if the component is disabled. After that, disabling the component stops the effect, and enabling it restarts the
/// effect. Example:
///
///     "Image": {"sprite": "Assets/card.png"}, "SpriteFlashLight": {}
///
/// All effects of the same kind share one material, with the values from its file. `ApplyEdits` writes a component's
/// own values to the material, which changes all effects of this kind.
class ImageEffect : public Component {
public:
    static constexpr std::string_view m_Color = "_Color";

    static void Describe(Fields& fields);

    Color color = Color::White();
    /// If empty, the image on the component's object is used.
    Ref<Image> m_Image;
    /// Empty if there is no image or the material could not be loaded.
    Ref<Material> m_Material;

    /// Call this after changing the component's fields.
    void ApplyEdits();

protected:
    /// The effect uses the material "Assets/Resources/<resourcePath>.mat". `margin` is how far the material draws
    /// outside the sprite, in texels.
    ImageEffect(std::string_view resourcePath, float margin) : resourcePath_(resourcePath), margin_(margin) {}

    /// Writes all fields except `color` to the material.
    virtual void WriteValues(Material& material) const = 0;

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override { WhenDisabled(); }

private:
    std::string_view resourcePath_;
    float margin_;
    Ref<SpriteAreaModifier> areaModifier_;
};
