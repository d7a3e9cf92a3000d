/*
 * Collects references from documents that are already parsed. `ForEachText` walks a document
 * depth-first, and `FindReferences` looks up each string it visits as an asset path.
 */
#include "packer/bundling/References.h"

namespace Packer {

void ForEachText(const Json& value, const TextVisitor& visit) {
    if (value.IsString()) {
        visit(value.AsString(), value.Line());
    } else if (value.IsArray()) {
        for (const Json& element : value.AsArray()) ForEachText(element, visit);
    } else if (value.IsObject()) {
        for (const auto& [name, member] : value.AsObject()) ForEachText(member, visit);
    }
}

ReferenceMap FindReferences(const AssetSet& assets) {
    ReferenceMap references;
    for (const PackedAsset* asset : assets.All()) {
        // Creates an entry even for an asset without references, because `PlanBundles` walks this
        // map to assign all assets and `CopyReferences` expects an entry for each.
        std::vector<Reference>& found = references[asset];
        if (const PackedAsset* atlas = assets.Find(asset->atlasPath)) found.push_back({atlas, 1});
        if (!asset->document) continue;
        ForEachText(*asset->document, [&](const std::string& text, int line) {
            if (const PackedAsset* target = assets.Find(text)) found.push_back({target, line});
        });
    }
    return references;
}

}  // namespace Packer
