#pragma once

#include <filesystem>

#include "core/resources/web/WebAssetsCachingManifest.h"
#include "engine/object/Ref.h"
#include "engine/tasks/Task.h"

class Texture;

namespace Qelt {

/// The files of web assets, and the manifest of their versions. Work in the background is done in the order in which
/// it was asked for, and the manifest is saved around each write: killed at any moment, it never names a version that
/// its file does not hold. Failures are logged.
class WebAssetsCaching {
public:
    static constexpr char ManifestName[] = "WebAssetsManifest";

    static std::filesystem::path CachingPath();
    /// Every ":" and "/" becomes ".", so two URLs can have one file; the later write takes it.
    static std::string URLToName(std::string url);
    static std::filesystem::path GetAssetPath(const std::string& url);

    /// Loads the manifest; one that cannot be read is logged and begun anew.
    static Task Initialize();
    static bool IsVersionCached(const std::string& url, const std::string& version);

    /// In the background. A URL whose file would be the manifest is refused.
    static void WriteCache(const std::string& url, const std::string& version, std::optional<Bytes> bytes);
    static void WriteCache(const std::string& url, const std::string& version, std::string_view text);

    /// The file, if it holds this version. Ends at once when the manifest says that it does not.
    static TaskOf<std::optional<Bytes>> ReadVersion(std::string url, std::string version);
    static std::optional<Bytes> LoadFromCache(const std::string& url);
    // These read in the background and call back on the main thread, with nothing if the file is of no use.
    static void LoadFromCache(const std::string& url, Callback<const std::optional<Bytes>&> onLoad);
    static void LoadTexture(const std::string& url, Callback<Ref<Texture>> onLoad);
    static void LoadText(const std::string& url, Callback<const std::optional<std::string>&> onLoad);

    static std::optional<WebAssetsCachingManifest> ReadManifest();
    static void WriteManifest(const WebAssetsCachingManifest& manifest);
    /// Finishes the writes that are still waiting first.
    static void SaveManifest();

    /// Deletes every cached file, whatever its age.
    static void ClearCache(int expiration);
    /// Single files are never cleared.
    static void ClearCache(const std::string& /*url*/) {}
};

}  // namespace Qelt
