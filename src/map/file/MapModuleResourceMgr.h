#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Map {

/// Loads the map's assets. Returns null if an asset is missing.
class MapModuleResourceMgr {
public:
    template <class T>
    static Ref<T> LoadResource(const std::string& path) {
        return ResourceMgr::LoadResource<T>(path);
    }
    /// Returns a new copy of the template. The caller owns the copy.
    static Ref<SceneObject> LoadGameObject(const std::string& path) { return ResourceMgr::LoadGameObject(path); }
    /// Returns the template itself, which is shared.
    static Ref<SceneObject> LoadPrefab(const std::string& path);
    static Ref<Material> LoadMaterial(const std::string& path);
    static Ref<Texture> LoadTexture(const std::string& path);
    static std::optional<Bytes> LoadTextBytes(const std::string& assetPath) {
        return ResourceMgr::LoadTextBytes(assetPath);
    }
    static bool Exists(const std::string& assetPath) { return ResourceMgr::Exists(assetPath); }
};

/// The file functions of a map editor. The client has no editor files, so every function behaves as if the file is
/// missing.
class EditorResourceMgr {
public:
    template <class T>
    static Ref<T> LoadResource(const std::string& /*path*/) {
        return {};
    }
    static Ref<SceneObject> LoadGameObject(const std::string& /*path*/, bool /*instantiate*/) { return {}; }
    static Ref<Material> LoadMaterial(const std::string& /*path*/) { return {}; }
    static Ref<Texture> LoadTexture(const std::string& /*path*/) { return {}; }
    static std::optional<Bytes> LoadTextBytes(const std::string& /*assetPath*/) { return {}; }
    static bool Exists(const std::string& /*assetPath*/) { return false; }
};

namespace Utils {

/// Like `LoadTextBytes`, but logs no error if the file is missing.
std::optional<Bytes> GetBytes(const std::string& dataPath);

}  // namespace Utils
}  // namespace Qelt::Map
