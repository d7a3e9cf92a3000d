#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Map {

/// Where the map gets its assets. A missing one gives nothing.
class MapModuleResourceMgr {
public:
    template <class T>
    static Ref<T> LoadResource(const std::string& path) {
        return ResourceMgr::LoadResource<T>(path);
    }
    /// A new copy, which is the caller's.
    static Ref<SceneObject> LoadGameObject(const std::string& path) { return ResourceMgr::LoadGameObject(path); }
    /// The template itself, which all share.
    static Ref<SceneObject> LoadPrefab(const std::string& path);
    static Ref<Material> LoadMaterial(const std::string& path);
    static Ref<Texture> LoadTexture(const std::string& path);
    static std::optional<Bytes> LoadTextBytes(const std::string& assetPath) {
        return ResourceMgr::LoadTextBytes(assetPath);
    }
    static bool Exists(const std::string& assetPath) { return ResourceMgr::Exists(assetPath); }
};

/// Stands for the files of a map editor, of which the client has none.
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

/// Unlike `LoadTextBytes` it logs nothing for a missing file.
std::optional<Bytes> GetBytes(const std::string& dataPath);

}  // namespace Utils
}  // namespace Qelt::Map
