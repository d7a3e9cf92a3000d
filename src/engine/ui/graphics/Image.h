#pragma once

#include "engine/graphics/assets/Sprite.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/ImageShapes.h"
#include "engine/ui/layout/LayoutElement.h"

/// `Sliced` stretches a sprite in nine slices if it has a border and as a whole otherwise; `Simple` always as a whole;
/// `Filled` shows a share of it.
DESCRIBED_ENUM(ImageMode, Sliced, Simple, Filled);

/// Shows a sprite, or a plain rectangle without one. It shows nothing while the sprite waits for its atlas.
class Image : public Graphic, public LayoutElement {
public:
    static void Describe(Fields& fields);

    const Ref<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(Ref<Sprite> sprite);
    /// For a sprite that is still to be loaded: gives a number that holds until another one is set or awaited.
    int AwaitSprite() { return ++awaited_; }
    bool IsAwaiting(int number) const { return number == awaited_; }
    ImageMode Mode() const { return mode_; }
    void SetFillMethod(FillMethod method);
    /// From 0 to 1.
    float FillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);

    /// Gives the rect the sprite's own size.
    void SetNaturalSize();

    Ref<Texture> MainTexture() override;
    LayoutWish Measure(int axis) override;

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
    /// A sprite that is not sliced then keeps its shape, as large as fits into the rect.
    bool keepAspect_ = false;
    /// Units of the canvas to one design pixel of the sprite: it sizes the border and the natural size.
    float spriteScale_ = 1;

    int awaited_ = 0;
};
