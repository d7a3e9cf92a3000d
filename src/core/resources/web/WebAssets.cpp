/*
 * Keeps one shared asset object per URL, and ties the cache's manifest to the start and end of the
 * component that holds them.
 */
#include "core/resources/web/WebAssets.h"

#include "base/Immortal.h"
#include "core/resources/web/WebAssetsCaching.h"
#include "engine/scene/Scenes.h"

namespace Qelt {

REGISTER_TYPE(WebAssets);

Ref<WebAssets> WebAssets::Instance() {
    static Immortal<Ref<WebAssets>> shared;
    Ref<WebAssets>& instance = *shared;
    // Searches before creating, so that a component already in the scene is used.
    if (!instance) instance = Scenes::FindComponent<WebAssets>();
    if (!instance) instance = Scenes::CreateLasting("WebAssets")->AddComponent<WebAssets>();
    return instance;
}

Task WebAssets::Initialize() {
    // Callers keep the assets they hold, but the next `LoadAsset` creates new objects.
    assets_.clear();
    return WebAssetsCaching::Initialize();
}

void WebAssets::Add(const std::string& url, const std::string& version, std::shared_ptr<WebAsset> asset) {
    asset->url = url;
    asset->version = version;
    assets_.emplace(url, std::move(asset));
}

void WebAssets::WhenApplicationQuits() { WebAssetsCaching::SaveManifest(); }

}  // namespace Qelt
