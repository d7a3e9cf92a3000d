#pragma once

#include "engine/graphics/SpriteSheet.h"
#include "engine/graphics/Texture.h"

/// A named part of a texture, with a pivot and a nine-slice border.
class Sprite : public Asset {
public:
    static Ref<Sprite> Create(std::string name, Ref<Texture> texture, const SpriteShape& shape);
    /// The whole texture under its own name, the pivot in the middle.
    static Ref<Sprite> Create(Ref<Texture> texture);

    /// In design pixels, whatever the density of the texture.
    Vector2 Size() const;
    Vector2 Pivot() const { return shape_.pivot; }
    const SpriteBorder& Border() const { return shape_.border; }
    float PixelsPerUnit() const { return shape_.pixelsPerUnit; }
    /// What a sprite renderer covers, in world units around the pivot.
    const Rect& Bounds() const { return bounds_; }

    /// A sprite whose atlas is not bound yet asks for it now (see SpriteAtlas). Empty while there is none: such a
    /// sprite is not drawn.
    Ref<Texture> GetTexture();
    /// The sprite's texture coordinates, and those of its middle slice. Valid once GetTexture has given a texture.
    const Rect& Uv() const { return uv_; }
    Rect InnerUv() const;
};
