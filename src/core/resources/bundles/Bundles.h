#pragma once

#include "core/resources/bundles/Bundle.h"
#include "core/resources/manifest/BundleDatas.h"
#include "engine/tasks/Task.h"

namespace AB {

/// The bundle table, the bundles that are open, and the download of those that changed. Main thread only.
class Bundles {
public:
    // The table, in BundlesTable.cpp. It is empty until `Initialize` has run.

    /// Reads the remote manifest and marks the bundles that ship. If it cannot be had or used, the content that was
    /// kept serves, or else the shipped one.
    static Task Initialize();
    /// Whether `Initialize` has run to its end, with whatever result.
    static bool IsInitialized();
    /// Adds a manifest file to the tables. One that is corrupt or lists no bundle changes nothing.
    static Status InitBundleManifest(ByteView rawData);

    /// In the manifest's order.
    static const BundleDataMap& Table();
    /// The path in any letter case; null for an unknown one. With `fix` it is given the ending of text assets first.
    static const BundleName* GetBundleName(const std::string& assetPath, bool fix);
    static std::optional<std::string> GetAtlasPath(std::string_view atlasName);
    static Hash128 GetHash128(const std::string& bundleName);
    static std::optional<std::vector<std::string>> GetBundleDependencies(const std::string& bundleName);
    static bool IsInternal(const std::string& bundleName);

    // What a start without the content server falls back to, in BundlesKept.cpp.

    /// Keeps the content of the table, if all of it is on this device, and drops older versions of its bundles.
    static void KeepContent();
    /// An asset's file as it ships with the program, whatever the table says.
    static Result<Bytes> ReadShipped(const std::string& assetPath);

    // The open bundles, in Bundles.cpp.

    /// Opens a bundle with its dependencies, or counts one more holder of the open one, whatever its kind. `isRoot` is
    /// false only for a bundle that loads a dependency.
    static std::shared_ptr<Bundle> Load(const std::string& bundleName, bool isRoot = true);
    static std::shared_ptr<Bundle> LoadAsync(const std::string& bundleName, bool isRoot = true);
    static void Unload(Bundle& bundle) { bundle.Unload(); }
    /// Whether the latest root load has reached this bundle.
    static bool IsCyclicDependsLoaded(const std::string& bundleName);
    /// Closes the bundles that nobody holds.
    static void Update();
    /// Closes a bundle that is done, whoever holds it, and destroys what was loaded from it.
    static void UnloadBundle(const std::string& bundleName);
    /// Lets assets refer into every bundle that has finished opening in the background, asked for or not.
    static void MountFinished();

    // The download step, in BundlesUpgrade.cpp.

    /// (downloaded bytes, total bytes)
    using UpgradeProgress = Callback<float, float>;
    /// (bundle name, progress from 0 to 1, whether it is over)
    using BundleProgress = Callback<const std::string&, float, bool>;

    /// The bundles whose current version neither ships nor is cached.
    static BundleDataMap GetChangedList();
    static Task UpgradeChangedBundles(UpgradeProgress dealcb = {}, Callback<> overcb = {});
    /// Eight at a time. A download that fails is logged and counts as finished. After some dozens of failures in a row
    /// the rest is given up.
    static Task UpgradeBundles(BundleDataMap bundlesToUpgrade, UpgradeProgress dealcb = {});
    /// Downloads the bundle unless it is cached, and tells whether it is on this device.
    static TaskOf<bool> UpgradeBundle(std::string bundleName, Hash128 bundleHash, BundleProgress handle = {});
    /// Keeps a copy of the loading screen's bundle in the persistent folder, if that is what the request fetched.
    static void PreprocessSpecialBundle(const std::string& bundleName, const BundleRequest& request);

private:
    /// The file that the table was read from.
    static ByteView Manifest();
    static Result<Bytes> ReadKeptManifest();
    static bool UseKeptContent();
};

}  // namespace AB
