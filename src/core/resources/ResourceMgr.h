#pragma once

#include <iosfwd>
#include <memory>
#include <optional>

#include "base/Bytes.h"
#include "core/resources/assets/Asset.h"
#include "engine/object/Callback.h"

class Image;
class Material;
class SceneObject;
class Sprite;
class Texture;

namespace Qelt {

class WebAsset;

/// How the game loads what it ships in bundles, by full asset path in any letter case. A missing asset, or one of
/// another type, gives nothing. A template is never handed out itself: each load gives a new copy, which is the
/// caller's. Asynchronous loads call back in a later frame. Main thread only.
class ResourceMgr {
public:
    /// A task can `co_await` it. Null for an empty path, and then no callback comes.
    using Handle = std::shared_ptr<AB::Asset>;

    /// Loads that take longer, in milliseconds, log a warning; below 0 none does.
    static inline int WARNING_LOAD_USE_TIME = -1;

    /// `fixExt` adds the ending under which tables and other texts are stored.
    template <class T>
    static Ref<T> LoadResource(const std::string& path, bool fixExt = false) {
        return Load(TypeOf<T>(), path, fixExt).template As<T>();
    }
    template <class T>
    static Handle LoadResourceAsync(const std::string& path, Callback<Ref<T>> onOver, bool fixExt = false) {
        return LoadAsync(
            TypeOf<T>(), path, [onOver](Ref<Object> loaded) { onOver(loaded.As<T>()); }, fixExt);
    }

    static Ref<SceneObject> LoadGameObject(const std::string& assetPath);
    static Handle LoadGameObjectAsync(const std::string& assetPath,
                                      Callback<const std::string&, Ref<SceneObject>> onOver);
    static Ref<Texture> LoadTexture(const std::string& assetPath);
    static Handle LoadTextureAsync(const std::string& assetPath, Callback<const std::string&, Ref<Texture>> onOver);
    static Ref<Material> LoadMaterial(const std::string& assetPath);

    /// Adds the ending of text assets to the path.
    static std::unique_ptr<std::istream> LoadTextStream(const std::string& assetPath);
    /// Adds the ending of text assets to the path.
    static std::optional<std::string> LoadText(const std::string& assetPath);
    /// Takes the path as it is, without adding the ending of text assets.
    static std::optional<Bytes> LoadTextBytes(const std::string& assetPath);

    /// Never empty: the white `DefaultSprite` stands in.
    static Ref<Sprite> LoadSprite(const std::string& assetPath);
    /// Calls back only if the asset has a picture.
    static void LoadSprite(const std::string& assetPath, Callback<Ref<Sprite>> callback);
    static Ref<Sprite> DefaultSprite();
    /// An asset without a picture leaves the image as it is.
    static void LoadImage(Ref<Image> image, const std::string& assetPath, bool asyncMode);

    /// Through the web-asset cache. The callback also comes after a failure, with what the asset held before.
    static std::shared_ptr<WebAsset> LoadWebAssetBytes(const std::string& url, const std::string& version,
                                                       Callback<const std::optional<Bytes>&> onLoaded);
    static std::shared_ptr<WebAsset> LoadWebTexture(const std::string& url, const std::string& version,
                                                    Callback<Ref<Texture>> onLoad);
    static std::shared_ptr<WebAsset> LoadWebText(const std::string& url, const std::string& version,
                                                 Callback<const std::optional<std::string>&> onLoad);

    static bool Exists(const std::string& assetPath);
    /// Without adding the ending of text assets.
    static bool ExistsPrefab(const std::string& assetPath);

    /// Deactivates the object now and destroys it at the end of the frame.
    static void Unload(Ref<SceneObject> obj);
    static void Unload(Ref<SceneObject> obj, float delayTime);
    /// `Unload` for a scene object; anything else is left alone.
    static void DestroyGameObj(Ref<Object> obj);
    /// Bundles stay open for the life of the process, so this does nothing.
    static void UnloadAssetBundle(const std::string& /*assetPath*/, bool /*unloadAll*/) {}

private:
    static Ref<Object> Load(const ObjectType& type, const std::string& path, bool fixExt);
    static Handle LoadAsync(const ObjectType& type, const std::string& path, Callback<Ref<Object>> onOver, bool fixExt);
};

}  // namespace Qelt
