#pragma once

#include "packer/AssetSet.h"

namespace Packer {

using TextVisitor = std::function<void(const std::string& text, int line)>;

/// Visits each string in a document, except the names of members.
void ForEachText(const Json& value, const TextVisitor& visit);

struct Reference {
    const PackedAsset* target;
    int line;
};

using ReferenceMap = std::map<const PackedAsset*, std::vector<Reference>>;

/// Returns the references of each asset: a document refers to the assets whose paths it contains, a sprite to its
/// atlas.
ReferenceMap FindReferences(const AssetSet& assets);

}  // namespace Packer
