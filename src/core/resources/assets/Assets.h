#pragma once

#include "base/Enum.h"
#include "core/resources/assets/Asset.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

class Image;

namespace AB {

/// The source of assets, set in scene files. Has no effect: all loads use the bundle table.
DESCRIBED_ENUM(AssetType, LocalAsset, LocalBundle, RemoteBundle);

/// The asset cache, with one entry for each requested path. Ignores the letter case of paths. The first load of a path
/// determines the asset's type and whether the asset loads in the background. If the first load fails, all later loads
/// of the path fail too, unless the bundle was still being downloaded. Main thread only.
class Assets : public Component {
public:
    using Completion = Callback<Asset&>;

    /// Returns the component that runs the background loads. Creates the component at the first call.
    static Ref<Assets> Instance();

    /// The base URL for `Helper::GetDataPath`. Set the URL before you call `Initialize`.
    static const std::string& AssetPath();
    static void SetAssetPath(std::string url);
    /// Loads the bundle table. Assets that were requested earlier stay empty.
    static Task Initialize();

    /// True if the bundle table contains the path. For a text asset such as "a.lua", searches for "a.lua.txt".
    static bool Exists(const std::string& path);
    static bool ExistsPrefab(const std::string& path);

    /// With `asyncMode`, calls `overAction` in a later frame, even if the asset is already loaded. Without `asyncMode`,
    /// calls `overAction` before returning. The asset is then empty if an earlier call is still loading the asset or
    /// its bundle in the background.
    template <class T>
    static std::shared_ptr<Asset> LoadAssetT(const std::string& path, Completion overAction = {}, bool asyncMode = true,
                                             bool fixExt = true) {
        return LoadAssetT(&TypeOf<T>(), path, std::move(overAction), asyncMode, fixExt);
    }
    static std::shared_ptr<Asset> LoadAssetT(const ObjectType* type, const std::string& path, Completion overAction,
                                             bool asyncMode, bool fixExt);
    /// Loads the main object of the file, whatever its type.
    static std::shared_ptr<Asset> LoadAsset(const std::string& path, Completion overAction = {}, bool asyncMode = true);
    static void Unload(Asset& asset) { asset.Unload(); }

    /// Loads the asset in the background, then shows its picture and enables the image.
    static void LoadImage(Ref<Image> imgobj, const std::string& url);

    /// Returns unused heap memory to the system. Loads of uncached assets wait until this operation has finished. Does
    /// nothing if the operation is already running.
    static Task UnloadUnusedAssets();

private:
    void WhenDestroyed() override;
};

}  // namespace AB
