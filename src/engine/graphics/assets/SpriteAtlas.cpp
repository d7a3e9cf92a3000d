/*
 * Keeps the loaded atlases by tag and requests absent ones when a sprite needs them. `Require`
 * starts at most one request while a tag is pending or has failed, and returns what is there at
 * that moment. The answer comes from a `Requested` callback or from `Content`, and `Accept`
 * records it. An atlas owns its pages and sprites and destroys both.
 */
#include "engine/graphics/assets/SpriteAtlas.h"

#include <strings.h>

#include <set>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/content/Content.h"

namespace {

/// Ignores case, because tags are file names and `Content` ignores case too.
struct TagOrder {
    bool operator()(const std::string& a, const std::string& b) const { return strcasecmp(a.c_str(), b.c_str()) < 0; }
};

struct Atlases {
    std::map<std::string, Ref<SpriteAtlas>, TagOrder> loaded;
    std::set<std::string, TagOrder> pendingOrFailed;
    CallbackList<const std::string&, SpriteAtlas::Answer> requested;
};

Immortal<Atlases> gAtlases;

void Accept(const std::string& tag, Ref<SpriteAtlas> atlas) {
    // An empty answer leaves the tag in `pendingOrFailed`, so it is not requested again.
    if (!atlas) return;
    gAtlases->loaded[tag] = atlas;
    gAtlases->pendingOrFailed.erase(tag);
}

void Request(const std::string& tag, const std::string& path) {
    // Callbacks take precedence, except for atlases in the built-in bundle, which are loaded
    // directly.
    if (!gAtlases->requested.IsEmpty() && !BuiltInBundle::Has(Strings::ToLower(path))) {
        // The lambda copies the tag, because the answer may arrive after `Request` has returned.
        gAtlases->requested.Invoke(tag, [tag](Ref<SpriteAtlas> atlas) { Accept(tag, atlas); });
    } else if (const Ref<SpriteAtlas> atlas = Content::Load<SpriteAtlas>(path)) {
        Accept(tag, atlas);
    } else {
        Log::Error(Format("Failed to load the atlas \"{0}\"; its sprites are not drawn", path));
    }
}

}  // namespace

CallbackList<const std::string&, SpriteAtlas::Answer>& SpriteAtlas::Requested() { return gAtlases->requested; }

Ref<SpriteAtlas> SpriteAtlas::Create(std::string tag, SpriteSheet sheet) {
    const Ref<SpriteAtlas> atlas = Asset::Create<SpriteAtlas>();
    atlas->SetName(tag);
    for (int page = 0; page < std::ssize(sheet.pages); ++page)
        atlas->pages_.push_back(Texture::FromSheet(tag, sheet, page));
    for (const auto& [name, page, shape] : sheet.sprites) {
        // The first of several sprites with the same name wins. Replacing it would lose the only
        // reference through which the destructor destroys it.
        if (!atlas->sprites_.contains(name))
            atlas->sprites_[name] = Sprite::Create(name, atlas->pages_.at(page), shape);
    }
    // Registers the atlas, so that waiting sprites find it at their next `GetTexture`.
    Accept(tag, atlas);
    return atlas;
}

Ref<SpriteAtlas> SpriteAtlas::Require(const std::string& tag, const std::string& path) {
    Atlases& state = *gAtlases;
    // `insert` reports false for a tag that is already in the set, which prevents a second
    // request.
    if (!state.loaded[tag] && state.pendingOrFailed.insert(tag).second) Request(tag, path);
    // Looks again, because `Request` may have loaded the atlas immediately.
    return state.loaded[tag];
}

SpriteAtlas::~SpriteAtlas() {
    // These sprites do not own their textures, so the pages are destroyed separately.
    for (const auto& [name, sprite] : sprites_) Destroy(sprite);
    for (const Ref<Texture>& page : pages_) Destroy(page);
}

void SpriteAtlas::ReleasePixels() {
    for (const Ref<Texture>& page : pages_) {
        if (page) page->ReleasePixels();
    }
}

Ref<Sprite> SpriteAtlas::GetSprite(std::string_view name) const {
    const auto found = sprites_.find(name);
    return found == sprites_.end() ? nullptr : found->second;
}
