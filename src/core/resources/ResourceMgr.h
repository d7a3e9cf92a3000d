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

/// Loads assets from the bundles, by full asset path in any letter case. Returns nothing if the asset is missing or has
/// another type. Each load of a template returns a new copy, which the caller owns. Asynchronous loads from the bundles
/// call back in a later frame. Main thread only.
class ResourceMgr {
public:
    /// A task can `co_await` the handle. If the path is empty, the load functions return null and do not call the
    /// callback.
    using Handle = std::shared_ptr<AB::Asset>;

    /// A load that takes longer than this number of milliseconds logs a warning; -1 disables the warning.
    static inline int WARNING_LOAD_USE_TIME = -1;

    /// With `fixExt`, adds ".txt" to the path of a table, tile map, script or schema.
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

    /// Adds ".txt" to the path of a table, tile map, script or schema.
    static std::unique_ptr<std::istream> LoadTextStream(const std::string& assetPath);
    /// Adds ".txt" to the path of a table, tile map, script or schema.
    static std::optional<std::string> LoadText(const std::string& assetPath);
    /// Does not add ".txt" to the path.
    static std::optional<Bytes> LoadTextBytes(const std::string& assetPath);

    /// Returns the white `DefaultSprite` if no sprite can be loaded.
    static Ref<Sprite> LoadSprite(const std::string& assetPath);
    /// Does not call `callback` if the asset is missing or has no picture.
    static void LoadSprite(const std::string& assetPath, Callback<Ref<Sprite>> callback);
    static Ref<Sprite> DefaultSprite();
    /// Does not change the image if the asset is missing or has no picture.
    static void LoadImage(Ref<Image> image, const std::string& assetPath, bool asyncMode);

    /// Loads through the web-asset cache. May call the callback before returning. After a failure, passes the previous
    /// content, or nothing if there is none.
    static std::shared_ptr<WebAsset> LoadWebAssetBytes(const std::string& url, const std::string& version,
                                                       Callback<const std::optional<Bytes>&> onLoaded);
    static std::shared_ptr<WebAsset> LoadWebTexture(const std::string& url, const std::string& version,
                                                    Callback<Ref<Texture>> onLoad);
    static std::shared_ptr<WebAsset> LoadWebText(const std::string& url, const std::string& version,
                                                 Callback<const std::optional<std::string>&> onLoad);

    static bool Exists(const std::string& assetPath);
    /// Does not add ".txt" to the path.
    static bool ExistsPrefab(const std::string& assetPath);

    /// Deactivates the object now and destroys it at the end of the frame.
    static void Unload(Ref<SceneObject> obj);
    static void Unload(Ref<SceneObject> obj, float delayTime);
    /// Unloads a scene object; does nothing for other objects.
    static void DestroyGameObj(Ref<Object> obj);
    /// Does nothing: bundles stay open until the process exits.
    static void UnloadAssetBundle(const std::string& /*assetPath*/, bool /*unloadAll*/) {}

private:
    static Ref<Object> Load(const ObjectType& type, const std::string& path, bool fixExt);
    static Handle LoadAsync(const ObjectType& type, const std::string& path, Callback<Ref<Object>> onOver, bool fixExt);
};

}  // namespace Qelt
