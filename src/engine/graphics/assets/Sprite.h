#pragma once

#include "engine/graphics/assets/SpriteSheet.h"
#include "engine/graphics/assets/Texture.h"

/// A named part of a texture, with a pivot and a nine-slice border.
class Sprite : public Asset {
public:
    static Ref<Sprite> Create(std::string name, Ref<Texture> texture, const SpriteShape& shape);
    /// Creates a sprite of the whole texture, with the texture's name and the pivot in the centre.
    static Ref<Sprite> Create(Ref<Texture> texture);
    /// Creates the sprite of a picture file. The sprite owns its texture unless the picture is part of an atlas.
    static Ref<Sprite> FromSheet(std::string name, SpriteSheet sheet);

    ~Sprite() override;

    /// In design pixels (see `SpriteShape`).
    Vector2 Size() const;
    Vector2 Pivot() const { return shape_.pivot; }
    const SpriteBorder& Border() const { return shape_.border; }
    float PixelsPerUnit() const { return shape_.pixelsPerUnit; }
    /// The area that a sprite renderer draws, in its object's local space. The pivot is at (0, 0).
    const Rect& Bounds() const { return bounds_; }

    /// Requests the sprite's atlas if the atlas is not loaded yet (see `SpriteAtlas`). While the result is empty, the
    /// sprite cannot be drawn.
    Ref<Texture> GetTexture() {
        if (!texture_) BindToAtlas();
        return texture_;
    }
    /// Texture coordinates. Valid once `GetTexture` has returned a texture.
    const Rect& Uv() const { return uv_; }
    /// Texture coordinates of the middle slice. Valid once `GetTexture` has returned a texture.
    Rect InnerUv() const;
    /// The sprite's pixels in the texture. Valid once `GetTexture` has returned a texture.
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
    /// Texture coordinates of the sprite's copy on the `CrowdPage`. Valid while the page contains the shelf (row of
    /// sprites) with the number `crowdShelf_`.
    Rect crowdUv_;
    int crowdShelf_ = 0;
};
