#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Device.h"

namespace AB {

/// The paths of the bundle store, and the rules that names of bundles, atlases, sprites and text assets follow.
class Helper {
public:
    static constexpr char BundleSaveName[] = "AssetBundles";
    static constexpr char ManifestName[] = "AssetBundles_size";

    /// The one bundle whose name keeps its capitals; its template has the same name.
    static std::string LogoLoadingPrefabName() { return "LogoLoading.prefab.ab"; }

    /// The address of a file in the remote store.
    static std::string GetDataPath(std::string_view path);
    /// The place of a file in the store that ships with the program.
    static std::string GetInternalPath(std::string_view path);

    /// The content server's folder for the platform of this device; none for one that it does not serve.
    static std::optional<std::string> GetPlatformName();
    /// The content server's folder for a platform; none for one that it does not serve.
    static std::optional<std::string> GetPlatformForAssetBundles(DevicePlatform platform);

    /// Adds the ".txt" with which tables, scripts and schemas are stored; other paths stay. Letter case counts.
    static std::string FixTextAssetExt(std::string path);
    /// Takes off the ".txt" with which tables, scripts and schemas are stored; other paths stay. Letter case counts.
    static std::string TrimTextAssetExt(std::string path);

    /// "Assets/UI/My Icons/a.png" gives "assets.ui.my_icons.a.png.ab", merged "assets.ui.my_icons.merge.ab".
    static std::string ConvertToBundleName(std::string_view assetPath, bool merge);
    /// The file name of an atlas without its ending; none for any other path.
    static std::optional<std::string> ConvertToAtlasName(std::string_view atlasPath);
    /// The file name of a picture without its ending; none for any other path.
    static std::optional<std::string> ConvertToAtlasSpriteName(std::string_view spritePath);

    static void TraceTime(std::string_view name, const std::function<void()>& action);
};

}  // namespace AB
