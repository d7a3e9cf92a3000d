/*
 * Fills the shared `gBundleTables` from a manifest and answers lookups on it. `Initialize` takes
 * the first manifest that works: the downloaded one, then the kept one, then the shipped one.
 * `InitBundleManifest` adds its bundles, asset paths and atlas names, and keeps the file's bytes
 * for `KeepContent`. `MarkShippedBundles` has to run afterwards, because it flags bundles that are
 * already in the table. Lookups made too early report unknown names instead of failing, so callers
 * wait for `IsInitialized`.
 */
#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/ShippedHashes.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace AB {
namespace {

/// The time-out for the whole download.
constexpr float kManifestSeconds = 60;
/// The time-out if the server stops sending.
constexpr float kManifestStallSeconds = 10;

struct Tables {
    bool isInitialized = false;
    // The manifest file as it was read, still compressed, so that `KeepContent` can save it
    // unchanged.
    Bytes manifest;
    BundleDataMap bundleDatas;
    /// By asset path in lower case.
    std::unordered_map<std::string, BundleName> bundleNames;
    /// The asset path of each atlas by its name, both in lower case.
    std::unordered_map<std::string, std::string> atlasNames;
};

Immortal<Tables> gBundleTables;

// `path` must already be in lower case, because lookups convert their argument and then compare
// exactly. The first entry for a path wins: `try_emplace` leaves it in place, and the error names
// the bundle of that first entry.
void AddAsset(const std::string& path, BundleName location) {
    const auto [entry, isNew] = gBundleTables->bundleNames.try_emplace(path, std::move(location));
    if (!isNew) {
        return Qelt::D::Error("InitBundleManifest: duplicate asset path: {0}, bundleName = {1}", path,
                              entry->second.bundleName);
    }
    // For example, "assets/ui/icons.spriteatlas" is registered under "icons". If another folder
    // has an atlas of the same name, the first one keeps the name, but both can still be found by
    // their full paths.
    const std::optional<std::string> atlas = Helper::ConvertToAtlasName(path);
    if (atlas && !gBundleTables->atlasNames.emplace(*atlas, path).second) {
        Qelt::D::Error("InitBundleManifest: duplicate atlas path: " + path);
    }
}

// The hash must match too: if the manifest lists a newer version of a shipped bundle, the bundle
// stays unmarked and `GetChangedList` can select it for download. Shipped bundles that the
// manifest does not list are ignored. Repeated calls do no harm, because flags are only set here,
// not cleared.
Status MarkShippedBundles(ByteView file) {
    const Result<ShippedHashes> shipped = ShippedHashes::FromBundle(ToBytes(file));
    if (!shipped) return Failure{shipped.Error()};
    for (const auto& [name, hash] : shipped->byBundleName) {
        BundleData* data = gBundleTables->bundleDatas.Find(name);
        if (data && data->bundleHash128() == hash) data->bundleInPack = true;
    }
    return {};
}

/// Reads a manifest from a web or file URL and passes the content to `use`. Logs an error and returns false if the
/// request or `use` fails.
TaskOf<bool> ReadManifest(std::string url, Status (*use)(ByteView), const char* which) {
    const std::shared_ptr<WebRequest> request =
        WebRequest::Send({.url = url, .timeoutSeconds = kManifestSeconds, .stallSeconds = kManifestStallSeconds});
    co_await request;
    // `use` runs only after a request without an error, so a failed request leaves the tables
    // untouched.
    const Status used = request->Error().empty() ? use(request->Answer().body) : Failure{request->Error()};
    if (!used) Qelt::D::Error("Bundles.Initialize: Fail to get {0} asset bundle manifest, {1}", which, used.Error());
    co_return bool(used);
}

// Handles scenes that are reported as missing. Finished background bundles are mounted even if the
// path is unknown, since the scene may need their content.
void OpenBundleOfScene(const std::string& path) {
    if (const BundleName* location = Bundles::GetBundleName(path, /*fix=*/false)) Bundles::Load(location->bundleName);
    Bundles::MountFinished();
}

std::string ShippedUrl(std::string_view file) { return Url::OfFile(Helper::GetInternalPath(file)); }

}  // namespace

Task Bundles::Initialize() {
    *gBundleTables = {};
    // The check keeps a repeated `Initialize` from registering the handler twice.
    if (!Scenes::Missing().Contains(&OpenBundleOfScene)) Scenes::Missing().Add(&OpenBundleOfScene);
    const bool hasRemote = co_await ReadManifest(Helper::GetDataPath(Helper::ManifestName), InitBundleManifest, "net");
    // The kept manifest is tried only if the download failed. When `UseKeptContent` returns false,
    // it leaves the tables empty, so entries of two manifests do not mix.
    if (!hasRemote && !UseKeptContent()) {
        co_await ReadManifest(ShippedUrl(Helper::ManifestName), InitBundleManifest, "local");
    }
    co_await ReadManifest(ShippedUrl(Helper::BundleSaveName), MarkShippedBundles, "source");
    // Set last, and whatever the results were, so that waiting code goes on even without a
    // manifest.
    gBundleTables->isInitialized = true;
}

// Accepts the kept manifest only if every bundle it lists ships with the program or is cached.
// With three bundles, two shipped and one cached, it is used; if the cached one is gone, the
// tables are cleared again.
bool Bundles::UseKeptContent() {
    const Result<Bytes> manifest = ReadKeptManifest();
    if (!manifest || !InitBundleManifest(*manifest)) return false;
    const Result<Bytes> shipped = Files::Read(Helper::GetInternalPath(Helper::BundleSaveName));
    // Marking must come before `GetChangedList`, which would otherwise count shipped bundles that
    // are not cached as changed.
    const bool isWhole = shipped && MarkShippedBundles(*shipped) && GetChangedList().IsEmpty();
    if (isWhole) {
        Qelt::D::Log("Using the content that was downloaded last");
    } else {
        *gBundleTables = {};
    }
    return isWhole;
}

bool Bundles::IsInitialized() { return gBundleTables->isInitialized; }

// Both checks come before the first change to the tables, which is why a failure leaves them as
// they were. Existing entries are not cleared; the callers start with empty tables.
Status Bundles::InitBundleManifest(ByteView rawData) {
    Result<BundleDatas> manifest = BundleDatas::FromFile(rawData);
    if (!manifest) return Failure{"the manifest is corrupt: " + manifest.Error()};
    if (manifest->Datas.IsEmpty()) return Failure{"the manifest lists no bundle"};
    for (auto& [name, data] : manifest->Datas) gBundleTables->bundleDatas.Add(name, std::move(data));
    for (auto& [path, location] : manifest->Names) AddAsset(Strings::ToLower(path), std::move(location));
    gBundleTables->manifest = ToBytes(rawData);
    return {};
}

ByteView Bundles::Manifest() { return gBundleTables->manifest; }

const BundleDataMap& Bundles::Table() { return gBundleTables->bundleDatas; }

// The extension is added before the conversion to lower case, and `FixTextAssetExt` is
// case-sensitive: "UI/Main.lua" is looked up as "ui/main.lua.txt", but "UI/Main.LUA" as
// "ui/main.lua". The returned pointer stays valid until the tables are cleared.
const BundleName* Bundles::GetBundleName(const std::string& assetPath, bool fix) {
    const auto found =
        gBundleTables->bundleNames.find(Strings::ToLower(fix ? Helper::FixTextAssetExt(assetPath) : assetPath));
    return found == gBundleTables->bundleNames.end() ? nullptr : &found->second;
}

std::optional<std::string> Bundles::GetAtlasPath(std::string_view atlasName) {
    const auto found = gBundleTables->atlasNames.find(Strings::ToLower(atlasName));
    if (found == gBundleTables->atlasNames.end()) return std::nullopt;
    return found->second;
}

// An unknown bundle gives a default `Hash128`, not an error.
Hash128 Bundles::GetHash128(const std::string& bundleName) {
    const BundleData* data = Table().Find(bundleName);
    return data ? data->bundleHash128() : Hash128();
}

// Returns nothing both for an unknown bundle and for a bundle whose dependencies are null in the
// manifest.
std::optional<std::vector<std::string>> Bundles::GetBundleDependencies(const std::string& bundleName) {
    const BundleData* data = Table().Find(bundleName);
    return data ? data->bundleDependencies : std::nullopt;
}

bool Bundles::IsInternal(const std::string& bundleName) {
    const BundleData* data = Table().Find(bundleName);
    return data && data->bundleInPack;
}

}  // namespace AB
