// The part of `Bundles` that remembers the content that was fetched last.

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

/// A bundle with the manifest as its one asset.
Files::Path KeptFile() { return Folders::Persistent() / "FetchedContent.ab"; }

/// The manifest is filed under what ships with the program: a newer program may need more than was fetched for the
/// last.
std::string KeptUnder() {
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
        writer.Add(KeptUnder(), Manifest());
        const Bytes file = writer.Finish();
        const Result<Bytes> before = Files::Read(KeptFile());
        if (!before || *before != file) kept = Files::Write(KeptFile(), file);
    }
    if (!kept) {
        return Qelt::D::Warning("The fetched content cannot be kept for a start without its server: " + kept.Error());
    }
    // Only now, since the manifest that was kept before needs the older versions.
    for (const auto& [key, data] : Table()) {
        if (!data.bundleInPack) BundleCache::DropOtherVersions(data.bundleName, data.bundleHash128());
    }
}

Result<Bytes> Bundles::ReadKeptManifest() {
    const Result<BundleFile> file = BundleFile::Open(KeptFile());
    if (!file) return Failure{file.Error()};
    const BundleFile::Entry* manifest = file->Find(KeptUnder());
    return manifest ? BundleFile::Read(*manifest) : Failure{"it was fetched for another version of the program"};
}

Result<Bytes> Bundles::ReadShipped(const std::string& assetPath) {
    const Result<Bytes> file = Files::Read(Helper::GetInternalPath(Helper::ManifestName));
    const Result<BundleDatas> manifest = file ? BundleDatas::FromFile(*file) : Failure{file.Error()};
    if (!manifest) return Failure{manifest.Error()};
    const auto hasPath = [wanted = Strings::ToLower(assetPath)](const auto& asset) {
        return Strings::ToLower(asset.first) == wanted;
    };
    const auto asset = std::ranges::find_if(manifest->Names, hasPath);
    if (asset == manifest->Names.end()) return Failure{"the program ships without it"};
    const Result<BundleFile> bundle = BundleFile::Open(Helper::GetInternalPath(asset->second.bundleName));
    if (!bundle) return Failure{bundle.Error()};
    const BundleFile::Entry* entry = bundle->Find(assetPath);
    return entry ? BundleFile::Read(*entry) : Failure{"its bundle lacks it"};
}

}  // namespace AB
