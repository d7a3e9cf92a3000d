#pragma once

#include "core/resources/bundles/Bundle.h"
#include "core/resources/manifest/BundleDatas.h"
#include "engine/tasks/Task.h"

namespace AB {

/// Manages the asset bundles: the bundle table (all bundles and the paths of their assets), the open bundles, and the
/// download of changed bundles. Main thread only.
class Bundles {
public:
    // Functions for the bundle table, defined in BundlesTable.cpp. The table is empty before `Initialize`.

    /// Downloads the manifest (the list of all bundles) and marks the bundles that ship with the program. If the
    /// download fails or is invalid, uses the manifest that `KeepContent` saved last, or else the manifest that ships
    /// with the program.
    static Task Initialize();
    /// True after `Initialize` has finished, successfully or not.
    static bool IsInitialized();
    /// Adds a manifest file to the tables. Fails without changes if it is corrupt or lists no bundle.
    static Status InitBundleManifest(ByteView rawData);

    /// Returns the bundles in the manifest's order.
    static const BundleDataMap& Table();
    /// Returns the location of an asset, or null if the path is unknown. Ignores letter case. `fix` adds the file
    /// extension of text assets.
    static const BundleName* GetBundleName(const std::string& assetPath, bool fix);
    static std::optional<std::string> GetAtlasPath(std::string_view atlasName);
    static Hash128 GetHash128(const std::string& bundleName);
    static std::optional<std::vector<std::string>> GetBundleDependencies(const std::string& bundleName);
    static bool IsInternal(const std::string& bundleName);

    // Functions for a start without the server, defined in BundlesKept.cpp.

    /// Saves the manifest for a start without the server, and deletes older versions of the bundles. Does nothing if a
    /// bundle is not on this device yet. If all bundles ship with the program, only deletes the saved manifest.
    static void KeepContent();
    /// Reads the shipped version of an asset's file, even if the table has a newer version.
    static Result<Bytes> ReadShipped(const std::string& assetPath);

    // Functions for open bundles, defined in Bundles.cpp.

    /// Opens a bundle with its dependencies. If the bundle is already open or loading, only increases its reference
    /// count. `isRoot` is false if the bundle is loaded as a dependency.
    static std::shared_ptr<Bundle> Load(const std::string& bundleName, bool isRoot = true);
    static std::shared_ptr<Bundle> LoadAsync(const std::string& bundleName, bool isRoot = true);
    static void Unload(Bundle& bundle) { bundle.Unload(); }
    /// True if the current load has already requested this bundle. Used to prevent cyclic dependencies.
    static bool IsCyclicDependsLoaded(const std::string& bundleName);
    /// Closes bundles without references, except bundles that are still loading.
    static void Update();
    /// Closes a bundle, even if it has references, and destroys the assets loaded from it. Does nothing if the bundle
    /// is still loading.
    static void UnloadBundle(const std::string& bundleName);
    /// Mounts all bundles that have finished loading in the background, so that other assets can refer to their
    /// content.
    static void MountFinished();

    // Functions that download changed bundles, defined in BundlesUpgrade.cpp.

    /// (downloaded bytes, total bytes)
    using UpgradeProgress = Callback<float, float>;
    /// (bundle name, progress from 0 to 1, whether the download is over)
    using BundleProgress = Callback<const std::string&, float, bool>;

    /// Returns the bundles whose current version neither ships with the program nor is cached.
    static BundleDataMap GetChangedList();
    static Task UpgradeChangedBundles(UpgradeProgress dealcb = {}, Callback<> overcb = {});
    /// Downloads up to eight bundles at a time. Logs a failed download and counts it as finished. Skips the remaining
    /// bundles if the server stops responding.
    static Task UpgradeBundles(BundleDataMap bundlesToUpgrade, UpgradeProgress dealcb = {});
    /// Downloads the bundle unless it is cached. Returns false if the download fails.
    static TaskOf<bool> UpgradeBundle(std::string bundleName, Hash128 bundleHash, BundleProgress handle = {});
    /// Copies the loading screen's bundle to the persistent folder. Does nothing for other bundles, or if the request
    /// has failed.
    static void PreprocessSpecialBundle(const std::string& bundleName, const BundleRequest& request);

private:
    /// The content of the manifest file from which the table was read.
    static ByteView Manifest();
    static Result<Bytes> ReadKeptManifest();
    static bool UseKeptContent();
};

}  // namespace AB
