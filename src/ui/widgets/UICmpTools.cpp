/*
 * Turns short names into asset paths and starts the loading. The atlas overload sets the sprite
 * itself in a callback, while the texture overload leaves that to `ResourceMgr::LoadImage`.
 */
#include "ui/widgets/UICmpTools.h"

#include "base/Log.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/assets/Assets.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/ui/graphics/Image.h"

namespace {

constexpr const char* kAtlasFolder = "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Atlas/";
constexpr const char* kTextureFolder = "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Texture/";

}  // namespace

void UICmpTools::SetImage(Ref<Image> image, const std::string& atlasName, const std::string& textureName,
                          bool asyncMode) {
    // `number` is taken before the load starts. The callback sets the sprite only if the image
    // still awaits that number, so a late result cannot replace a newer request. A null `image` is
    // allowed.
    const auto showSprite = [image, textureName, number = image ? image->AwaitSprite() : 0](AB::Asset& loaded) {
        if (!loaded.asset) return Log::Error("没有该图集");
        const Ref<SpriteAtlas> atlas = loaded.asset.As<SpriteAtlas>();
        if (atlas && image && image->IsAwaiting(number)) image->SetSprite(atlas->GetSprite(textureName));
    };
    AB::Assets::LoadAsset(kAtlasFolder + atlasName + ".spriteatlas", showSprite, asyncMode);
}

void UICmpTools::SetImage(Ref<Image> image, const std::string& resPath, bool asyncMode) {
    const bool isWholePath = resPath.find(".png") != std::string::npos;
    // For example, "Icons/a" becomes the texture folder followed by "Icons/a.png".
    Qelt::ResourceMgr::LoadImage(image, isWholePath ? resPath : kTextureFolder + resPath + ".png", asyncMode);
}
