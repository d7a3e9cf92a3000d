/*
 * Puts typed load functions in front of the bundle assets and the web-asset cache. Bundle loads,
 * synchronous or not, share one path: reject an empty path, ask AB::Assets for the entry, warn if
 * that was slow, then let HandOut turn the entry into what the caller receives. The typed
 * functions only choose the type and adapt the callback. Web loads skip these steps and unpack the
 * content from the finished web asset.
 */
#include "core/resources/ResourceMgr.h"

#include <sstream>

#include "base/Utf.h"
#include "core/log/D.h"
#include "core/resources/TextAssetHelper.h"
#include "core/resources/assets/Assets.h"
#include "core/resources/web/WebAssetText.h"
#include "core/resources/web/WebAssetTexture.h"
#include "core/resources/web/WebAssets.h"
#include "engine/content/Content.h"
#include "engine/graphics/assets/Material.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"

namespace Qelt {
namespace {

// Logs the error itself, so callers only have to return early.
bool IsGiven(const std::string& path, const ObjectType& type) {
    if (path.empty()) D::Error("LoadResources: Empty path, T is " + type.name);
    return !path.empty();
}

void WarnIfSlow(const Stopwatch& load, std::string_view pattern, const std::string& path) {
    if (ResourceMgr::WARNING_LOAD_USE_TIME < 0) return;
    // The fraction is cut off before the comparison: with a limit of 100, a load of 100.9 ms
    // counts as 100 and logs nothing.
    const auto milliseconds = static_cast<int64_t>(load.Milliseconds());
    if (milliseconds > ResourceMgr::WARNING_LOAD_USE_TIME) Log::Warning(Format(pattern, milliseconds, path));
}

// Turns a loaded entry into the caller's result. An entry without an asset passes through as an
// empty reference.
Ref<Object> HandOut(const AB::Asset& entry, const ObjectType& type) {
    // The first load may have requested another type, for example the texture of a sprite.
    const bool hasOtherType = entry.asset && !type.matches(*entry.asset);
    // Loads the same path again as the requested type and leaves the entry unchanged, so other
    // users of the entry keep their asset.
    const Ref<Object> cached = hasOtherType ? Content::Load(entry.assetPath, &type) : entry.asset;
    const Ref<SceneObject> stored = cached.As<SceneObject>();
    if (!stored) return cached;
    // The cached template is shared, so a request for exactly `SceneObject` gets a copy that the
    // caller can change or destroy. A request for another matching type, such as a base class,
    // gets the shared object itself.
    return type.id == typeid(SceneObject) ? Templates::Copy(*stored) : cached;
}

template <class T>
Callback<Ref<T>> WithPath(const std::string& path, Callback<const std::string&, Ref<T>> onOver) {
    // Captures the path by value, because the callback can run after the caller's string is gone.
    return [path, onOver](Ref<T> loaded) { onOver(path, loaded); };
}

}  // namespace

Ref<Object> ResourceMgr::Load(const ObjectType& type, const std::string& path, bool fixExt) {
    if (!IsGiven(path, type)) return {};
    const Stopwatch load;
    const Handle entry = AB::Assets::LoadAssetT(&type, path, {}, /*asyncMode=*/false, fixExt);
    WarnIfSlow(load, "[Load Res Sync] Load Use Time {0} -> {1}", path);
    return HandOut(*entry, type);
}

ResourceMgr::Handle ResourceMgr::LoadAsync(const ObjectType& type, const std::string& path,
                                           Callback<Ref<Object>> onOver, bool fixExt) {
    if (!IsGiven(path, type)) return nullptr;
    // The type is captured by address, so it must outlive the load; the path and callback are
    // copies. The stopwatch starts here, so the measured time includes any wait before the load
    // completes.
    const auto complete = [type = &type, path, onOver, load = Stopwatch()](AB::Asset& entry) {
        WarnIfSlow(load, "Load Use Time {0} -> {1}", path);
        onOver(HandOut(entry, *type));
    };
    return AB::Assets::LoadAssetT(&type, path, complete, /*asyncMode=*/true, fixExt);
}

Ref<SceneObject> ResourceMgr::LoadGameObject(const std::string& assetPath) {
    return LoadResource<SceneObject>(assetPath);
}

ResourceMgr::Handle ResourceMgr::LoadGameObjectAsync(const std::string& assetPath,
                                                     Callback<const std::string&, Ref<SceneObject>> onOver) {
    return LoadResourceAsync<SceneObject>(assetPath, WithPath(assetPath, std::move(onOver)));
}

Ref<Texture> ResourceMgr::LoadTexture(const std::string& assetPath) { return LoadResource<Texture>(assetPath); }

ResourceMgr::Handle ResourceMgr::LoadTextureAsync(const std::string& assetPath,
                                                  Callback<const std::string&, Ref<Texture>> onOver) {
    return LoadResourceAsync<Texture>(assetPath, WithPath(assetPath, std::move(onOver)));
}

Ref<Material> ResourceMgr::LoadMaterial(const std::string& assetPath) { return LoadResource<Material>(assetPath); }

std::unique_ptr<std::istream> ResourceMgr::LoadTextStream(const std::string& assetPath) {
    const auto asset = LoadResource<TextAsset>(assetPath, /*fixExt=*/true);
    if (!asset) return nullptr;
    // The stream holds its own copy of the bytes and does not depend on the asset afterwards.
    return std::make_unique<std::istringstream>(std::string(AsText(TextAssetHelper::GetBytes(*asset))));
}

std::optional<std::string> ResourceMgr::LoadText(const std::string& assetPath) {
    const auto asset = LoadResource<TextAsset>(assetPath, /*fixExt=*/true);
    if (!asset) return std::nullopt;
    const std::string text = TextAssetHelper::GetText(*asset);
    // If the helper gives no text, the raw bytes are decoded instead, with malformed sequences
    // replaced. An empty asset thus gives an empty string, while a missing one gives `nullopt`.
    return text.empty() ? Utf::ReplaceMalformed(AsText(TextAssetHelper::GetBytes(*asset))) : text;
}

std::optional<Bytes> ResourceMgr::LoadTextBytes(const std::string& assetPath) {
    const auto asset = LoadResource<TextAsset>(assetPath);
    if (!asset) return std::nullopt;
    return asset->Data();
}

std::shared_ptr<WebAsset> ResourceMgr::LoadWebAssetBytes(const std::string& url, const std::string& version,
                                                         Callback<const std::optional<Bytes>&> onLoaded) {
    return WebAssets::Instance()->LoadAsset<WebAsset>(url, version,
                                                      [onLoaded](WebAsset& asset) { onLoaded(asset.data); });
}

std::shared_ptr<WebAsset> ResourceMgr::LoadWebTexture(const std::string& url, const std::string& version,
                                                      Callback<Ref<Texture>> onLoad) {
    return WebAssets::Instance()->LoadAsset<WebAssetTexture>(
        url, version, [onLoad](WebAsset& asset) { onLoad(dynamic_cast<WebAssetTexture&>(asset).texture); });
}

std::shared_ptr<WebAsset> ResourceMgr::LoadWebText(const std::string& url, const std::string& version,
                                                   Callback<const std::optional<std::string>&> onLoad) {
    return WebAssets::Instance()->LoadAsset<WebAssetText>(
        url, version, [onLoad](WebAsset& asset) { onLoad(dynamic_cast<WebAssetText&>(asset).text); });
}

bool ResourceMgr::Exists(const std::string& assetPath) { return AB::Assets::Exists(assetPath); }
bool ResourceMgr::ExistsPrefab(const std::string& assetPath) { return AB::Assets::ExistsPrefab(assetPath); }

void ResourceMgr::Unload(Ref<SceneObject> obj) {
    if (!obj) return;
    // Destruction waits until the end of the frame, so without this the object would stay active
    // until then.
    obj->SetActive(false);
    Destroy(obj);
}

// Unlike the overload without a delay, this leaves the object active until it is destroyed.
void ResourceMgr::Unload(Ref<SceneObject> obj, float delayTime) { Destroy(obj, delayTime); }

// For anything but a scene object the cast gives an empty reference, which `Unload` ignores.
void ResourceMgr::DestroyGameObj(Ref<Object> obj) { Unload(obj.As<SceneObject>()); }

}  // namespace Qelt
