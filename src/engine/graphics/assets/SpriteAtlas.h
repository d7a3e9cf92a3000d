#pragma once

#include <map>

#include "engine/graphics/assets/Sprite.h"
#include "engine/object/CallbackList.h"

/// A set of sprites that share a few textures, so that they can be drawn together. The atlas's name is its tag.
///
/// The content packer moves the pixels of many picture files into atlases. The sprite of such a file has no texture at
/// first. It requests its atlas when the texture is first needed.
class SpriteAtlas : public Asset {
public:
    /// Receives a requested atlas, or an empty reference if loading failed. May be called immediately or later.
    using Answer = Callback<Ref<SpriteAtlas>>;

    /// Raised with an atlas's tag when the atlas is needed. A listener must load the atlas and pass it to the `Answer`.
    /// Without a listener, the engine loads the atlas. Not raised for atlases in the built-in bundle, which the engine
    /// loads itself.
    static CallbackList<const std::string&, Answer>& Requested();

    static Ref<SpriteAtlas> Create(std::string tag, SpriteSheet sheet);
    /// Returns the atlas with this tag. If the atlas is not loaded, requests the atlas, and returns an empty reference
    /// unless the request is answered immediately. Pending and failed requests are not repeated.
    static Ref<SpriteAtlas> Require(const std::string& tag, const std::string& path);

    /// Destroys the atlas's sprites and textures.
    ~SpriteAtlas() override;

    /// Empty if there is no such sprite.
    Ref<Sprite> GetSprite(std::string_view name) const;
    const std::map<std::string, Ref<Sprite>, std::less<>>& Sprites() const { return sprites_; }
    void ReleasePixels();

private:
    std::vector<Ref<Texture>> pages_;
    std::map<std::string, Ref<Sprite>, std::less<>> sprites_;
};
