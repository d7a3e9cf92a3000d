#pragma once

#include "engine/graphics/assets/SpriteSheet.h"
#include "engine/graphics/assets/Texture.h"

/// A named part of a texture, with a pivot and a nine-slice border.
class Sprite : public Asset {
public:
    static Ref<Sprite> Create(std::string name, Ref<Texture> texture, const SpriteShape& shape);
    /// The whole texture under its own name, the pivot in the middle.
    static Ref<Sprite> Create(Ref<Texture> texture);
    /// The sprite of a picture file. Its texture, unless that is an atlas's, ends with it.
    static Ref<Sprite> FromSheet(std::string name, SpriteSheet sheet);

    ~Sprite() override;

    /// In design pixels, whatever the density of the texture.
    Vector2 Size() const;
    Vector2 Pivot() const { return shape_.pivot; }
    const SpriteBorder& Border() const { return shape_.border; }
    float PixelsPerUnit() const { return shape_.pixelsPerUnit; }
    /// What a sprite renderer covers, in world units around the pivot.
    const Rect& Bounds() const { return bounds_; }

    /// A sprite whose atlas is not bound yet asks for it now (see SpriteAtlas). Empty while there is none: such a
    /// sprite is not drawn.
    Ref<Texture> GetTexture() {
        if (!texture_) BindToAtlas();
        return texture_;
    }
    /// The sprite's texture coordinates. Valid once GetTexture has given a texture.
    const Rect& Uv() const { return uv_; }
    /// The texture coordinates of the middle slice. Valid once GetTexture has given a texture.
    Rect InnerUv() const;
    /// The sprite's pixels in the texture. Valid once GetTexture has given a texture.
    const PixelRect& Area() const { return shape_.area; }

private:
    friend class CrowdPage;

    static Ref<Sprite> CreateUnbound(std::string name, const SpriteShape& shape);
    void BindTo(Ref<Texture> texture, const PixelRect& area);
    void BindToAtlas();

    SpriteShape shape_;
    Rect bounds_;
    Rect uv_;
    Ref<Texture> texture_;
    bool ownsTexture_ = false;
    std::string atlasTag_;
    std::string atlasPath_;
    std::string nameInAtlas_;
    /// Where a copy lies on the crowd page, while that still has the shelf.
    Rect crowdUv_;
    int crowdShelf_ = 0;
};
