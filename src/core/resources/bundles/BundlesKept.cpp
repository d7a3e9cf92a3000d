// The part of `Bundles` that keeps the last downloaded content for a start without the server.

#include <algorithm>

#include "base/Strings.h"
#include "core/log/D.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace AB {
namespace {

/// A bundle that contains only the manifest.
Files::Path KeptFile() { return Folders::Persistent() / "FetchedContent.ab"; }

/// Returns the name of the saved manifest in `KeptFile`. The name is the hash of the shipped manifest. If a new version
/// of the program ships a different manifest, the name changes, and the old saved manifest is not found.
std::string KeptManifestName() {
    const Result<Bytes> shipped = Files::Read(Helper::GetInternalPath(Helper::ManifestName));
    return shipped ? Hash128::Of(*shipped).ToString() : "nothing";
}

}  // namespace

void Bundles::KeepContent() {
    if (!GetChangedList().IsEmpty()) return;
    const bool allShips = std::ranges::all_of(Table(), [](const auto& entry) { return entry.second.bundleInPack; });
    Status kept;
    if (allShips) {
        kept = Files::Remove(KeptFile());
    } else {
        BundleWriter writer;
        writer.Add(KeptManifestName(), Manifest());
        const Bytes file = writer.Finish();
        const Result<Bytes> before = Files::Read(KeptFile());
        if (!before || *before != file) kept = Files::Write(KeptFile(), file);
    }
    if (!kept) {
        return Qelt::D::Warning("The downloaded content cannot be kept for a start without the server: " +
                                kept.Error());
    }
    // Delete the older versions last. If the program is killed before `KeptFile` is replaced, the next start uses the
    // previous manifest, which needs the older versions.
    for (const auto& [key, data] : Table()) {
        if (!data.bundleInPack) BundleCache::DropOtherVersions(data.bundleName, data.bundleHash128());
    }
}

Result<Bytes> Bundles::ReadKeptManifest() {
    const Result<BundleFile> file = BundleFile::Open(KeptFile());
    if (!file) return Failure{file.Error()};
    const BundleFile::Entry* manifest = file->Find(KeptManifestName());
    return manifest ? BundleFile::Read(*manifest) : Failure{"it was downloaded for another version of the program"};
}

Result<Bytes> Bundles::ReadShipped(const std::string& assetPath) {
    const Result<Bytes> file = Files::Read(Helper::GetInternalPath(Helper::ManifestName));
    const Result<BundleDatas> manifest = file ? BundleDatas::FromFile(*file) : Failure{file.Error()};
    if (!manifest) return Failure{manifest.Error()};
    const auto hasPath = [wanted = Strings::ToLower(assetPath)](const auto& asset) {
        return Strings::ToLower(asset.first) == wanted;
    };
    const auto asset = std::ranges::find_if(manifest->Names, hasPath);
    if (asset == manifest->Names.end()) return Failure{"it does not ship with the program"};
    const Result<BundleFile> bundle = BundleFile::Open(Helper::GetInternalPath(asset->second.bundleName));
    if (!bundle) return Failure{bundle.Error()};
    const BundleFile::Entry* entry = bundle->Find(assetPath);
    return entry ? BundleFile::Read(*entry) : Failure{"its bundle does not contain it"};
}

}  // namespace AB
