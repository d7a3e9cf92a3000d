#pragma once

#include "base/Enum.h"
#include "core/resources/assets/Asset.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

class Image;

namespace AB {

/// Selects where assets are loaded from. Stored in the first scene, but has no effect: every load uses the bundle
/// table.
DESCRIBED_ENUM(AssetType, LocalAsset, LocalBundle, RemoteBundle);

/// The asset cache, with one entry for each requested path, in any letter case. The first load of a path determines its
/// type and whether it loads in the background. If the first load fails, all later loads of the path fail too. Main
/// thread only.
class Assets : public Component {
public:
    using Completion = Callback<Asset&>;

    /// The component that runs the completions, created at its first use.
    static Ref<Assets> Instance();

    /// The URL of the bundles on the content server. Set it before `Initialize`.
    static const std::string& AssetPath();
    static void SetAssetPath(std::string url);
    /// Loads the bundle table. Assets requested before that stay empty.
    static Task Initialize();

    /// True if the bundle table contains the path, after adding the file extension of text assets.
    static bool Exists(const std::string& path);
    static bool ExistsPrefab(const std::string& path);

    /// With `asyncMode`, calls `overAction` in a later frame, even if the asset is already loaded. Otherwise calls
    /// `overAction` before returning. The asset is then empty if an earlier background load of the path is still
    /// running.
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

    /// Returns the memory of destroyed assets to the system. New background loads wait until this has finished. Does
    /// nothing if it is already running.
    static Task UnloadUnusedAssets();

private:
    void WhenDestroyed() override;
};

}  // namespace AB
