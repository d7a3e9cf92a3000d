/*
 * Fetches the map's prefabs, materials, textures and raw bytes by path, leaving the work to the
 * asset system.
 */
#include "map/file/MapModuleResourceMgr.h"

#include "core/resources/assets/Assets.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

Ref<SceneObject> MapModuleResourceMgr::LoadPrefab(const std::string& path) {
    // The asset is taken from the result at once, so the load must not be asynchronous.
    return AB::Assets::LoadAssetT<SceneObject>(path, {}, /*asyncMode=*/false)->asset.As<SceneObject>();
}

Ref<Material> MapModuleResourceMgr::LoadMaterial(const std::string& path) { return ResourceMgr::LoadMaterial(path); }

Ref<Texture> MapModuleResourceMgr::LoadTexture(const std::string& path) { return ResourceMgr::LoadTexture(path); }

std::optional<Bytes> Utils::GetBytes(const std::string& dataPath) {
    // Keeps a missing file away from `LoadTextBytes` and its error log.
    if (!MapModuleResourceMgr::Exists(dataPath)) return std::nullopt;
    return MapModuleResourceMgr::LoadTextBytes(dataPath);
}

}  // namespace Qelt::Map
