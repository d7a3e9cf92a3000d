/*
 * Builds the mesh of a sprite or plain rectangle and reports its preferred size to the layout.
 * Setters mark the mesh dirty; the rebuild first asks `IsReady`, then `BuildMesh` chooses between
 * nine parts and a filled shape.
 */
#include "engine/ui/graphics/Image.h"

#include "base/SetIfNew.h"

REGISTER_TYPE(Image);

void Image::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields.Field("sprite", &Image::sprite_);
    fields.Field("mode", &Image::mode_);
    fields.Field("fillMethod", &Image::fillMethod_);
    fields.Field("fillAmount", &Image::fillAmount_);
    fields.Field("keepAspect", &Image::keepAspect_);
    fields.Field("spriteScale", &Image::spriteScale_);
}

void Image::SetSprite(Ref<Sprite> sprite) {
    // Counts even if the sprite stays the same, so that `IsAwaiting` rejects any load requested
    // earlier.
    ++awaited_;
    if (sprite && sprite == sprite_) return;
    if (!sprite || !sprite_ || sprite->Size() != sprite_->Size()) MarkLayoutDirty();
    sprite_ = sprite;
    MarkMeshDirty();
}

void Image::SetFillMethod(FillMethod method) {
    if (SetIfNew(fillMethod_, method)) MarkMeshDirty();
}

void Image::SetFillAmount(float amount) {
    // Clamped before the comparison, so setting 1.5 when the amount is 1 rebuilds nothing.
    amount = Maths::Clamp01(amount);
    if (SetIfNew(fillAmount_, amount)) MarkMeshDirty();
}

void Image::SetNaturalSize() {
    if (!sprite_) return;
    for (const int axis : {0, 1}) GetRect().SetSize(axis, sprite_->Size()[axis] * spriteScale_);
}

Ref<Texture> Image::MainTexture() { return sprite_ ? sprite_->GetTexture() : nullptr; }

SizeRequest Image::Measure(int axis) {
    if (!sprite_) return {};
    if (!IsSliced()) return {.preferred = sprite_->Size()[axis] * spriteScale_};
    const SpriteBorder border = ScaledBorder();
    // Only the border needs room, because the middle can shrink. Borders of 10 left and right at a
    // scale of 2 give a preferred width of 40.
    return {.preferred = axis == 0 ? border.left + border.right : border.bottom + border.top};
}

void Image::BuildMesh(UiMesh& mesh) {
    const ImageShapes shapes{DrawnArea(), GetColor().ToColor32(), sprite_ ? sprite_->Uv() : Rect{0, 0, 1, 1}};
    if (IsSliced()) {
        shapes.AddSliced(mesh, ScaledBorder(), sprite_->InnerUv());
    } else {
        // Also draws `Simple` images, and `Sliced` ones without a border, as completely filled.
        shapes.AddFilled(mesh, fillMethod_, mode_ == ImageMode::Filled ? fillAmount_ : 1);
    }
}

// Without a sprite there is nothing to wait for.
bool Image::IsReady() { return !sprite_ || sprite_->GetTexture(); }

bool Image::IsSliced() const { return mode_ == ImageMode::Sliced && sprite_ && sprite_->Border() != SpriteBorder{}; }

SpriteBorder Image::ScaledBorder() const {
    const auto [left, bottom, right, top] = sprite_->Border();
    return {left * spriteScale_, bottom * spriteScale_, right * spriteScale_, top * spriteScale_};
}

Rect Image::DrawnArea() {
    const Rect area = GetRect().LocalRect();
    if (!keepAspect_ || !sprite_ || IsSliced()) return area;
    const Vector2 natural = sprite_->Size();
    if (natural.x <= 0 || natural.y <= 0) return area;
    // The smaller ratio makes the whole sprite fit: 50 x 50 in a rect of 200 x 100 gives min(4, 2)
    // = 2, so 100 x 100.
    const Vector2 size = natural * std::min(area.width / natural.x, area.height / natural.y);
    // The local origin is the pivot, so the spare room is divided according to it. With a pivot of
    // 0.5, the area above starts at (-50, -50) and is centred.
    return Rect::FromMinSize(-Scale(size, GetRect().Pivot()), size);
}
