/*
 * Loads sprites from single files or atlases, and gives a fallback when the immediate load finds
 * no sprite. The immediate path looks up the bundle table and goes through `LoadResource`. The
 * callback and image paths go through the asset cache and turn the loaded asset into a sprite with
 * `PictureOf`.
 */
#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/assets/AssetPictures.h"
#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/ui/graphics/Image.h"

namespace Qelt {
namespace {

Immortal<Ref<Sprite>> gFallbackSprite;

Ref<Sprite> FindSprite(const std::string& assetPath) {
    const AB::BundleName* location = AB::Bundles::GetBundleName(assetPath, /*fix=*/true);
    if (!location) {
        D::Error("bundleName is Null " + assetPath);
        return {};
    }
    if (!location->atlasSprite) return ResourceMgr::LoadResource<Sprite>(assetPath);
    const auto atlas = ResourceMgr::LoadResource<SpriteAtlas>(location->atlasName);
    return atlas ? atlas->GetSprite(location->spriteName) : nullptr;
}

}  // namespace

Ref<Sprite> ResourceMgr::LoadSprite(const std::string& assetPath) {
    const Ref<Sprite> sprite = FindSprite(assetPath);
    return sprite ? sprite : DefaultSprite();
}

// If the load fails or the asset has no picture, the callback is not called, and no fallback is
// passed.
void ResourceMgr::LoadSprite(const std::string& assetPath, Callback<Ref<Sprite>> callback) {
    AB::Assets::LoadAsset(assetPath, [assetPath, callback](AB::Asset& entry) {
        if (!entry.asset) return D::Error("LoadSprite [" + assetPath + "] error !");
        if (const auto picture = AB::PictureOf(entry.asset)) callback(*picture);
    });
}

Ref<Sprite> ResourceMgr::DefaultSprite() {
    Ref<Sprite>& sprite = *gFallbackSprite;
    // The fallback is created at the first request and then shared by its callers.
    if (!sprite) sprite = Sprite::Create(Texture::White());
    return sprite;
}

void ResourceMgr::LoadImage(Ref<Image> image, const std::string& assetPath, bool asyncMode) {
    if (!image) return D::Error("Null target image.");
    // The number is taken before the load starts. A callback whose number the image no longer
    // awaits leaves the image unchanged.
    const auto show = [image, assetPath, number = image->AwaitSprite()](AB::Asset& entry) {
        if (!image) return D::Error("Null target image. when LoadAsset " + assetPath);
        if (!image->IsAwaiting(number)) return;
        if (const auto picture = AB::PictureOf(entry.asset)) image->SetSprite(*picture);
    };
    AB::Assets::LoadAsset(assetPath, show, asyncMode);
}

}  // namespace Qelt
