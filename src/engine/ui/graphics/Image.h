#pragma once

#include "engine/graphics/assets/Sprite.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/ImageShapes.h"
#include "engine/ui/layout/LayoutElement.h"

/// `Sliced` divides a sprite with a border into nine parts, so that the corners are not stretched. `Simple` stretches
/// the whole sprite. `Filled` shows the fraction `FillAmount` of the sprite.
DESCRIBED_ENUM(ImageMode, Sliced, Simple, Filled);

/// Draws a sprite, or a plain rectangle if there is none. Draws nothing until the sprite's atlas is loaded.
class Image : public Graphic, public LayoutElement {
public:
    static void Describe(Fields& fields);

    const Ref<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(Ref<Sprite> sprite);
    /// For sprites that are loaded asynchronously. Call `AwaitSprite` before the load, and pass the returned number to
    /// `IsAwaiting` after the load. If `IsAwaiting` returns false, do not set the loaded sprite, because another sprite
    /// was set or requested during the load.
    int AwaitSprite() { return ++awaited_; }
    bool IsAwaiting(int number) const { return number == awaited_; }
    ImageMode Mode() const { return mode_; }
    void SetFillMethod(FillMethod method);
    /// From 0 to 1.
    float FillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);

    /// Resizes the rect to the sprite's own size.
    void SetNaturalSize();

    Ref<Texture> MainTexture() override;
    SizeRequest Measure(int axis) override;

protected:
    void BuildMesh(UiMesh& mesh) override;
    bool IsReady() override;

private:
    bool IsSliced() const;
    SpriteBorder ScaledBorder() const;
    Rect DrawnArea();

    Ref<Sprite> sprite_;
    ImageMode mode_ = ImageMode::Sliced;
    FillMethod fillMethod_ = FillMethod::FromLeft;
    float fillAmount_ = 1;
    /// If true, a sprite that is not sliced keeps its aspect ratio and is fitted into the rect.
    bool keepAspect_ = false;
    /// Canvas units per design pixel of the sprite (see `SpriteShape`). Scales the border and the natural size.
    float spriteScale_ = 1;

    int awaited_ = 0;
};
