/*
 * Lays out the built bundles in the data folder. It first derives the manifest and a version from
 * the plan, then lists each wanted target path with its source in the build cache. Only after this
 * list is complete does it copy what changed and delete what is not listed. The list serves both
 * steps, so a file missing from it would be removed from the two cleaned folders.
 */
#include "packer/bundling/DataFolder.h"

#include "base/Strings.h"
#include "core/resources/manifest/BundleDatas.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/bundles/ShippedHashes.h"

namespace Packer {
namespace {

namespace fs = std::filesystem;

/// Maps each target path to its source file in the build cache.
using Sources = std::map<fs::path, fs::path>;

constexpr size_t kVersionDigits = 12;

AB::BundleName LocationOf(const PackedAsset& asset, const std::string& bundleName) {
    // An asset outside an atlas is located by its bundle alone. A picture in an atlas is located
    // by the atlas and the sprite's name in it.
    if (asset.atlasPath.empty()) return {.bundleName = bundleName};
    return {true, bundleName, asset.atlasPath, AB::Helper::ConvertToAtlasSpriteName(asset.path).value()};
}

AB::BundleDatas MakeManifest(const BundlePlan& plan, const BuiltBundles& built) {
    AB::BundleDatas manifest;
    for (const auto& [name, bundle] : plan) {
        // The built-in bundle is not in the manifest, so `MakeStore` does not list it either.
        // `WriteDataFolder` adds its file separately.
        if (name == BuiltInBundle::kName) continue;
        const std::vector<std::string> dependencies(bundle.dependencies.begin(), bundle.dependencies.end());
        manifest.Datas.Add(name, {.bundleHash = built.at(name).hash.ToString(),
                                  .bundleName = name,
                                  .bundleDependencies = dependencies,
                                  .bundleSize = static_cast<int64_t>(fs::file_size(built.at(name).file))});
        for (const auto& [path, asset] : bundle.assets) {
            // Leaves out copies, so that a path leads to the bundle with the original.
            if (!bundle.copies.contains(asset)) manifest.Names.Add(path, LocationOf(*asset, name));
        }
    }
    return manifest;
}

fs::path StoreInCache(BuildCache& cache, std::string_view slot, const Bytes& content) {
    // The content is its own fingerprint, so equal content keeps the cached file and its write
    // time, and `CopyIfChanged` can skip it.
    return cache.FileOf(slot, Fingerprint({AsText(content)}), [&] { return content; });
}

Sources MakeStore(const AB::BundleDatas& manifest, const BuiltBundles& built, BuildCache& cache) {
    Sources store;
    ShippedHashes shipped;
    for (const auto& [name, data] : manifest.Datas) {
        // Stored under two names, because some loaders use the name in lower case.
        store[name] = store[Strings::ToLower(name)] = built.at(name).file;
        shipped.byBundleName[name] = built.at(name).hash;
    }
    store[AB::Helper::ManifestName] = StoreInCache(cache, "manifest", manifest.ToFile());
    store[AB::Helper::BundleSaveName] = StoreInCache(cache, "shipped hashes", shipped.ToBundle());
    return store;
}

/// Copies `from` to a temporary file, then renames this file to `to`. Does not overwrite `to` directly, because a
/// running game may have mapped the file into memory.
void CopyIfChanged(const fs::path& from, const fs::path& to) {
    std::error_code missing;
    // If `to` is missing, the first call returns the smallest possible time instead of throwing.
    // The comparison then fails before the size of `to` is read.
    if (fs::last_write_time(to, missing) == fs::last_write_time(from) && fs::file_size(to) == fs::file_size(from))
        return;
    const fs::path unfinished = to.string() + ".new";
    fs::create_directories(to.parent_path());
    fs::copy_file(from, unfinished, fs::copy_options::overwrite_existing);
    // Takes over the source's time, because the next run compares times to detect a change. This
    // happens before the rename, so `to` appears complete.
    fs::last_write_time(unfinished, fs::last_write_time(from));
    fs::rename(unfinished, to);
}

void RemoveOtherFiles(const fs::path& path, const Sources& wanted) {
    // Does not follow links: a link to a folder is handled like a file, and the folder's contents
    // stay untouched.
    if (fs::is_directory(fs::symlink_status(path))) {
        // Lists the entries before the recursion, because it deletes some of them.
        for (const fs::path& inner : std::vector<fs::path>(fs::directory_iterator(path), {}))
            RemoveOtherFiles(inner, wanted);
        if (fs::is_empty(path)) fs::remove(path);
    } else if (!wanted.contains(path)) {
        fs::remove(path);
    }
}

}  // namespace

void WriteDataFolder(const fs::path& folder, const BundlePlan& plan, const BuiltBundles& built, BuildCache& cache) {
    const AB::BundleDatas manifest = MakeManifest(plan, built);
    // The manifest contains the bundles' hashes, so a change in a listed bundle leads to a new
    // version and a new served folder.
    const std::string version = Hash128::Of(manifest.ToFile()).ToString().substr(0, kVersionDigits);
    const fs::path shippedStore = folder / AB::Helper::BundleSaveName;
    const fs::path served = folder / "dlc" / AB::Helper::GetPlatformName().value();

    Sources files{{folder / BuiltInBundle::kName, built.at(BuiltInBundle::kName).file},
                  {served / "version.txt", StoreInCache(cache, "version", ToBytes(version))}};
    for (const auto& [name, source] : MakeStore(manifest, built, cache)) {
        files[shippedStore / name] = files[served / version / AB::Helper::BundleSaveName / name] = source;
    }
    // Copies before removing, so that files of the previous version exist until the new ones are
    // in place.
    for (const auto& [to, from] : files) CopyIfChanged(from, to);
    RemoveOtherFiles(shippedStore, files);
    RemoveOtherFiles(served, files);
}

}  // namespace Packer
