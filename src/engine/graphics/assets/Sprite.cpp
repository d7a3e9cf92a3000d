/*
 * Describes rectangles of textures and converts them to local bounds and texture coordinates. A
 * sprite is created unbound, with its shape and bounds, and `BindTo` then adds the texture. This
 * happens at once if the texture is at hand, but sprites from an atlas store only the atlas's tag
 * and path, and `GetTexture` binds them once the atlas is there.
 */
#include "engine/graphics/assets/Sprite.h"

#include "engine/graphics/assets/SpriteAtlas.h"

namespace {

/// Pictures with at least this many pixels are treated as backgrounds. They get no mipmaps, because computing mipmaps
/// takes long and backgrounds are rarely drawn much smaller.
constexpr int kMinBackgroundPixels = 3'000'000;

TextureFilter FilterFor(const Picture& picture) {
    // 2000 x 1500 pixels reach the limit and get no mipmaps; 1999 x 1500 do.
    return picture.Width() * picture.Height() >= kMinBackgroundPixels ? TextureFilter::Linear
                                                                      : TextureFilter::Mipmapped;
}

}  // namespace

Ref<Sprite> Sprite::Create(std::string name, Ref<Texture> texture, const SpriteShape& shape) {
    const Ref<Sprite> sprite = CreateUnbound(std::move(name), shape);
    sprite->BindTo(texture, shape.area);
    return sprite;
}

Ref<Sprite> Sprite::Create(Ref<Texture> texture) {
    return Create(texture->Name(), texture, {.area = {0, 0, texture->Width(), texture->Height()}});
}

Ref<Sprite> Sprite::FromSheet(std::string name, SpriteSheet sheet) {
    const SpriteSheet::Entry& entry = sheet.sprites.at(0);
    const Ref<Sprite> sprite = CreateUnbound(name, entry.shape);
    // A sheet without pages means that the pixels are in an atlas, so only the way to find them is
    // stored.
    if (sheet.pages.empty()) {
        sprite->atlasTag_ = std::move(sheet.atlasTag);
        sprite->atlasPath_ = std::move(sheet.atlasPath);
        sprite->nameInAtlas_ = entry.name;
    } else {
        const TextureFilter filter = FilterFor(sheet.pages.at(entry.page));
        sprite->BindTo(Texture::FromSheet(std::move(name), sheet, entry.page, filter), entry.shape.area);
        // Makes the destructor destroy this texture. Textures from an atlas or from a caller are
        // shared and must survive the sprite.
        sprite->ownsTexture_ = true;
    }
    return sprite;
}

Sprite::~Sprite() {
    if (ownsTexture_) Destroy(texture_);
}

Vector2 Sprite::Size() const {
    // An area of 200 x 100 with a density of 2 gives 100 x 50.
    return Vector2{static_cast<float>(shape_.area.width), static_cast<float>(shape_.area.height)} / shape_.density;
}

Rect Sprite::InnerUv() const {
    const Vector2 size = Size();
    // Avoids dividing by zero below.
    if (size.x <= 0 || size.y <= 0) return uv_;
    const SpriteBorder& border = shape_.border;
    // Converts the border to fractions of the size: a left border of 10 in a width of 100 starts
    // the middle slice at 0.1 of `uv_`.
    return Rect::FromMinMax(uv_.PointAt({border.left / size.x, border.bottom / size.y}),
                            uv_.PointAt({1 - border.right / size.x, 1 - border.top / size.y}));
}

Ref<Sprite> Sprite::CreateUnbound(std::string name, const SpriteShape& shape) {
    const Ref<Sprite> sprite = Asset::Create<Sprite>();
    sprite->SetName(std::move(name));
    sprite->shape_ = shape;
    const Vector2 size = sprite->Size() / shape.pixelsPerUnit;
    // Moves the pivot to the origin: a size of 1 x 0.5 units with the pivot (0.5, 0.5) starts at
    // (-0.5, -0.25).
    sprite->bounds_ = Rect::FromMinSize(-Scale(size, shape.pivot), size);
    return sprite;
}

void Sprite::BindTo(Ref<Texture> texture, const PixelRect& area) {
    texture_ = texture;
    shape_.area = area;
    uv_ = texture->UvOf(area);
}

void Sprite::BindToAtlas() {
    if (atlasTag_.empty()) return;
    const Ref<SpriteAtlas> atlas = SpriteAtlas::Require(atlasTag_, atlasPath_);
    const Ref<Sprite> packed = atlas ? atlas->GetSprite(nameInAtlas_) : nullptr;
    // Takes over the place in the atlas, while `bounds_` stays as it was. If something is missing,
    // the texture remains empty and the next `GetTexture` tries again.
    if (packed && packed->texture_) BindTo(packed->texture_, packed->Area());
}
