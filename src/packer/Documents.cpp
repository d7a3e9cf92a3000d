/*
 * Finds which assets name which others, and parses the documents in parallel to do so. An asset's
 * atlas is recorded first. Then, if the asset is a document, its strings are looked up as asset
 * paths.
 */
#include "packer/Documents.h"

#include "base/Json.h"
#include "packer/ParallelFor.h"

namespace Packer {
namespace {

constexpr std::string_view kDocumentKinds[] = {".prefab", ".scene",      ".asset",        ".mat",
                                               ".anim",   ".controller", ".rendertexture"};

void AddReferences(const Json& value, const AssetSet& assets, std::vector<Reference>& references) {
    if (value.IsString()) {
        if (const PackedAsset* target = assets.Find(value.AsString())) references.push_back({target, value.Line()});
    } else if (value.IsArray()) {
        for (const Json& element : value.AsArray()) AddReferences(element, assets, references);
    } else if (value.IsObject()) {
        for (const auto& [name, member] : value.AsObject()) AddReferences(member, assets, references);
    }
}

}  // namespace

bool IsDocument(const PackedAsset& asset) { return std::ranges::count(kDocumentKinds, asset.Kind()) > 0; }

ReferenceMap FindReferences(PackJob& job) {
    const std::vector<const PackedAsset*> assets = job.assets.All();
    ReferenceMap references;
    // Creates all entries before the threads start, because inserting into a map from several
    // threads is a data race. Afterwards the threads only look entries up, and each index fills
    // its own list.
    for (const PackedAsset* asset : assets) references[asset];
    ParallelFor(assets.size(), [&](size_t index) {
        const PackedAsset& asset = *assets[index];
        std::vector<Reference>& found = references.at(&asset);
        if (const PackedAsset* atlas = job.assets.Find(asset.atlasPath)) found.push_back({atlas, 1});
        if (!IsDocument(asset)) return;
        // A file that cannot be made or parsed becomes a problem and contributes no references
        // from its text.
        job.Attempt(asset, [&] { AddReferences(*Json::ParseHandwritten(AsText(asset.make())), job.assets, found); });
    });
    return references;
}

}  // namespace Packer
