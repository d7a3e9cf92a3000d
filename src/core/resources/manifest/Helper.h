#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Device.h"

namespace AB {

/// Paths and URLs of bundle files, and naming rules for bundles, atlases, sprites and text assets.
class Helper {
public:
    static constexpr char BundleSaveName[] = "AssetBundles";
    static constexpr char ManifestName[] = "AssetBundles_size";

    /// The loading screen's bundle and the template in this bundle both have this name. Unlike the other names in the
    /// bundle table, the name contains capitals.
    static std::string LogoLoadingPrefabName() { return "LogoLoading.prefab.ab"; }

    /// Returns the URL of a bundle file on the content server.
    static std::string GetDataPath(std::string_view path);
    /// Returns the path of a bundle file that ships with the program.
    static std::string GetInternalPath(std::string_view path);

    /// Returns the content server's folder for this device's platform; nothing if there is no such folder.
    static std::optional<std::string> GetPlatformName();
    /// Returns the content server's folder for a platform; nothing if there is no such folder.
    static std::optional<std::string> GetPlatformForAssetBundles(DevicePlatform platform);

    /// Appends ".txt" to the paths of tables, tile maps, scripts and schemas, because the bundles store these files
    /// with this extension. Returns other paths unchanged. Case-sensitive.
    static std::string FixTextAssetExt(std::string path);
    /// Removes the ".txt" that `FixTextAssetExt` appends. Returns other paths unchanged.
    static std::string TrimTextAssetExt(std::string path);

    /// Returns "assets.ui.my_icons.a.png.ab" for "Assets/UI/My Icons/a.png"; "assets.ui.my_icons.merge.ab" with
    /// `merge`.
    static std::string ConvertToBundleName(std::string_view assetPath, bool merge);
    /// Returns the file name of an atlas without extension; nothing for any other path.
    static std::optional<std::string> ConvertToAtlasName(std::string_view atlasPath);
    /// Returns the file name of a picture without extension; nothing for any other path.
    static std::optional<std::string> ConvertToAtlasSpriteName(std::string_view spritePath);

    static void TraceTime(std::string_view name, const std::function<void()>& action);
};

}  // namespace AB
