#pragma once

#include <map>

#include "engine/graphics/assets/Sprite.h"
#include "engine/object/CallbackList.h"

/// Sprites that share a few textures, so that they can be drawn together. Its name is its tag.
///
/// A picture that the packer gathered into an atlas loads as a sprite without a texture. When that sprite is first
/// needed and no atlas of its tag is loaded, the atlas is requested.
class SpriteAtlas : public Asset {
public:
    /// May be called at once or later, and with an empty atlas.
    using Answer = Callback<Ref<SpriteAtlas>>;

    /// Those who answer requests: (tag, answer). Built-in atlases, and all while nobody listens, are
    /// simply loaded from the content.
    static CallbackList<const std::string&, Answer>& Requested();

    static Ref<SpriteAtlas> Create(std::string tag, SpriteSheet sheet);
    /// The loaded atlas of this tag. Without one it is requested, and the result is empty unless the answer came at
    /// once. A request that is open or has failed is not repeated.
    static Ref<SpriteAtlas> Require(const std::string& tag, const std::string& path);

    /// Its sprites and textures end with it.
    ~SpriteAtlas() override;

    /// Empty for an unknown name.
    Ref<Sprite> GetSprite(std::string_view name) const;
    const std::map<std::string, Ref<Sprite>, std::less<>>& Sprites() const { return sprites_; }
    /// For when its sprites are not drawn for a while: see `Texture`.
    void ReleasePixels();

private:
    std::vector<Ref<Texture>> pages_;
    std::map<std::string, Ref<Sprite>, std::less<>> sprites_;
};
