#pragma once

#include <map>

#include "engine/graphics/assets/Sprite.h"
#include "engine/object/CallbackList.h"

/// A set of sprites that share a few textures, so that they can be drawn together. The atlas's name is its tag.
///
/// The content packer moves the pixels of many picture files into atlases. Such a file is loaded as a sprite without a
/// texture. The sprite requests its atlas when its texture is first needed.
class SpriteAtlas : public Asset {
public:
    /// Receives a requested atlas, or an empty reference if loading failed. May be called immediately or later.
    using Answer = Callback<Ref<SpriteAtlas>>;

    /// Raised with an atlas's tag when the atlas is needed. A listener must load the atlas and pass it to the `Answer`.
    /// Without a listener, the engine loads the atlas. Not raised for atlases in the built-in bundle, which the engine
    /// loads itself.
    static CallbackList<const std::string&, Answer>& Requested();

    static Ref<SpriteAtlas> Create(std::string tag, SpriteSheet sheet);
    /// Returns the loaded atlas with this tag, or else requests it. The result is empty if the request was not answered
    /// immediately. Pending and failed requests are not repeated.
    static Ref<SpriteAtlas> Require(const std::string& tag, const std::string& path);

    /// Destroys the atlas's sprites and textures.
    ~SpriteAtlas() override;

    /// Empty if there is no such sprite.
    Ref<Sprite> GetSprite(std::string_view name) const;
    const std::map<std::string, Ref<Sprite>, std::less<>>& Sprites() const { return sprites_; }
    /// Calls `Texture::ReleasePixels` for all textures of the atlas.
    void ReleasePixels();

private:
    std::vector<Ref<Texture>> pages_;
    std::map<std::string, Ref<Sprite>, std::less<>> sprites_;
};
