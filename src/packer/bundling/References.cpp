#include "packer/bundling/References.h"

namespace Packer {
namespace {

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

ReferenceMap FindReferences(const AssetSet& assets) {
    ReferenceMap references;
    for (const PackedAsset* asset : assets.All()) {
        std::vector<Reference>& found = references[asset];
        if (const PackedAsset* atlas = assets.Find(asset->atlasPath)) found.push_back({atlas, 1});
        if (asset->document) AddReferences(*asset->document, assets, found);
    }
    return references;
}

}  // namespace Packer
