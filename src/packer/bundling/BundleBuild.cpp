/*
 * Turns the plan into bundle files in two stages. First, all assets of the job are made and stored
 * in the cache in parallel, and failures are collected as problems. Then the bundles are assembled
 * one after another from the stored files, so that this stage can reuse the work of the first.
 */
#include "packer/bundling/BundleBuild.h"

#include "base/Strings.h"
#include "engine/bundles/BundleFile.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/storage/Files.h"
#include "packer/ParallelFor.h"

namespace Packer {
namespace {

std::filesystem::path StoredFileOf(const PackedAsset& asset, BuildCache& cache) {
    // The atlas path in the slot's name separates a picture in an atlas from an asset that has the
    // same path but no atlas.
    return cache.FileOf("stored " + asset.path + asset.atlasPath,
                        Fingerprint({BundleFile::kSignature, asset.fingerprint}),
                        [&] { return BundleWriter::Store(asset.make()); });
}

BuiltBundle Build(const std::string& name, const PlannedBundle& bundle, BuildCache& cache) {
    const std::vector<std::string> dependencies(bundle.dependencies.begin(), bundle.dependencies.end());
    std::string contents;
    // Fingerprints stand in for the assets' bytes, so an unchanged bundle is recognized without
    // making them. The map is sorted, so the order of planning does not matter.
    for (const auto& [path, asset] : bundle.assets) contents += path + "\n" + asset->fingerprint + "\n";
    const std::string fingerprint = Fingerprint({BundleFile::kSignature, contents, Strings::Join(dependencies, "\n")});

    const std::filesystem::path file = cache.FileOf("bundle " + name, fingerprint, [&] {
        BundleWriter writer;
        for (const auto& [path, asset] : bundle.assets) {
            writer.AddStored(path, asset->Kind(), *Files::Read(StoredFileOf(*asset, cache)));
        }
        return writer.Finish(dependencies);
    });
    // Has the same fingerprint as the bundle, so a cached hash saves reading the bundle's file.
    const Bytes hash =
        cache.Get("hash of " + name, fingerprint, [&] { return ToBytes(Hash128::Of(*Files::Read(file)).ToString()); });
    return {file, Hash128::Parse(AsText(hash))};
}

}  // namespace

BuiltBundles BuildBundles(PackJob& job, const BundlePlan& plan) {
    const std::vector<const PackedAsset*> assets = job.assets.All();
    ParallelFor(assets.size(),
                [&](size_t index) { job.Attempt(*assets[index], [&] { StoredFileOf(*assets[index], job.cache); }); });
    if (!job.problems.IsEmpty()) return {};

    BuiltBundles built;
    for (const auto& [name, bundle] : plan) built.emplace(name, Build(name, bundle, job.cache));
    return built;
}

}  // namespace Packer
