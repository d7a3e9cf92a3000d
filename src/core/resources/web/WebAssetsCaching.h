#pragma once

#include <filesystem>

#include "core/resources/web/WebAssetsCachingManifest.h"
#include "engine/object/Ref.h"
#include "engine/tasks/Task.h"

class Texture;

namespace Qelt {

/// The cached files of web assets, and the manifest with their versions. Background work is done in the order of the
/// calls. Failures are logged.
///
/// After `Initialize`, each write first removes the URL from the saved manifest, then writes the file, and then adds
/// the URL with the new version. If the process is killed during a write, the file is therefore not used.
class WebAssetsCaching {
public:
    static constexpr char ManifestName[] = "WebAssetsManifest";

    static std::filesystem::path CachingPath();
    /// Returns the file name for a URL: replaces ":" and "/" by ".". Two URLs can therefore have the same file name;
    /// the file then contains the asset that was written last.
    static std::string URLToName(std::string url);
    static std::filesystem::path GetAssetPath(const std::string& url);

    /// Loads the manifest. If the file cannot be read, logs an error and starts with an empty manifest.
    static Task Initialize();
    static bool IsVersionCached(const std::string& url, const std::string& version);

    /// Writes the file in the background. Logs an error and does nothing if `url` or `version` is empty, if there are
    /// no `bytes`, or if the URL's file name is not allowed.
    static void WriteCache(const std::string& url, const std::string& version, std::optional<Bytes> bytes);
    static void WriteCache(const std::string& url, const std::string& version, std::string_view text);

    /// Returns the cached bytes if they have this version. Finishes immediately if the manifest does not list the
    /// version.
    static TaskOf<std::optional<Bytes>> ReadVersion(std::string url, std::string version);
    static std::optional<Bytes> LoadFromCache(const std::string& url);

    // The following functions read in the background and call `onLoad` on the main thread, with nothing if the file is
    // missing or invalid.

    static void LoadFromCache(const std::string& url, Callback<const std::optional<Bytes>&> onLoad);
    static void LoadTexture(const std::string& url, Callback<Ref<Texture>> onLoad);
    static void LoadText(const std::string& url, Callback<const std::optional<std::string>&> onLoad);

    static std::optional<WebAssetsCachingManifest> ReadManifest();
    static void WriteManifest(const WebAssetsCachingManifest& manifest);
    /// Finishes the pending writes first.
    static void SaveManifest();

    /// Deletes all files that the manifest lists. Ignores `expiration`.
    static void ClearCache(int expiration);
    static void ClearCache(const std::string& /*url*/) {}
};

}  // namespace Qelt
