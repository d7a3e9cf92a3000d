/*
 * Turns a loaded asset into a sprite, and shows loaded assets in images.
 */
#include "core/resources/assets/AssetPictures.h"

#include "core/resources/assets/Assets.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/graphics/Image.h"

namespace AB {

std::optional<Ref<Sprite>> PictureOf(Ref<Object> asset) {
    if (const auto sprite = asset.As<Sprite>()) return sprite;
    if (const auto texture = asset.As<Texture>()) return Sprite::Create(texture);
    if (const auto object = asset.As<SceneObject>()) {
        // An empty sprite returned here still counts as a picture, so callers set it. Only
        // `nullopt` makes them keep the old sprite.
        if (const auto renderer = object->GetComponent<SpriteRenderer>()) return renderer->sprite;
        if (const auto image = object->GetComponent<Image>()) return image->GetSprite();
    }
    return std::nullopt;
}

void Assets::LoadImage(Ref<Image> imgobj, const std::string& url) {
    LoadAsset(url, [imgobj, number = imgobj ? imgobj->AwaitSprite() : 0](Asset& entry) {
        if (!entry.asset || !imgobj) return;
        // An outdated request skips the sprite but still enables the image. A failed load does
        // neither.
        const auto picture = imgobj->IsAwaiting(number) ? PictureOf(entry.asset) : std::nullopt;
        if (picture) imgobj->SetSprite(*picture);
        imgobj->SetEnabled(true);
    });
}

}  // namespace AB
