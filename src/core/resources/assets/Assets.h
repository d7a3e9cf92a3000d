#pragma once

#include "base/Enum.h"
#include "core/resources/assets/Asset.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

class Image;

namespace AB {

/// A setting of the boot object. Nothing heeds it: every load goes through the bundle table.
DESCRIBED_ENUM(AssetType, LocalAsset, LocalBundle, RemoteBundle);

/// The asset cache: one entry for each path that was ever asked for, in any letter case. The first load shapes an
/// entry for good, its type, its mode and its failure too. Main thread only.
class Assets : public Component {
public:
    using Completion = Callback<Asset&>;

    /// The component on which completions run; made at first use.
    static Ref<Assets> Instance();

    /// The address of the folder that holds the remote bundle store. Set it before `Initialize`.
    static const std::string& AssetPath();
    static void SetAssetPath(std::string url);
    /// Loads the bundle table. An asset that is asked for earlier stays empty.
    static Task Initialize();

    /// Whether the bundle table has the path, lower-cased and then given the ending of text assets.
    static bool Exists(const std::string& path);
    static bool ExistsPrefab(const std::string& path);

    /// Calls `overAction` before it returns, or in `asyncMode` in a later frame, even for an entry that is done.
    template <class T>
    static std::shared_ptr<Asset> LoadAssetT(const std::string& path, Completion overAction = {}, bool asyncMode = true,
                                             bool fixExt = true) {
        return LoadAssetT(&TypeOf<T>(), path, std::move(overAction), asyncMode, fixExt);
    }
    static std::shared_ptr<Asset> LoadAssetT(const ObjectType* type, const std::string& path, Completion overAction,
                                             bool asyncMode, bool fixExt);
    /// The main object of the file, whatever its type.
    static std::shared_ptr<Asset> LoadAsset(const std::string& path, Completion overAction = {}, bool asyncMode = true);
    static void Unload(Asset& asset) { asset.Unload(); }

    /// Loads in the background, shows the asset's picture and enables the image.
    static void LoadImage(Ref<Image> imgobj, const std::string& url);

    /// New entries wait while it runs. Started a second time meanwhile, it ends at once.
    static Task UnloadUnusedAssets();

private:
    void WhenDestroyed() override;
};

}  // namespace AB
