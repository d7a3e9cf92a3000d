#pragma once

#include "packer/AssetSet.h"

namespace Packer {

using TextVisitor = std::function<void(const std::string& text, int line)>;

/// Visits every text in a document but for the names of members.
void ForEachText(const Json& value, const TextVisitor& visit);

/// A place where one asset names another.
struct Reference {
    const PackedAsset* target;
    int line;
};

using ReferenceMap = std::map<const PackedAsset*, std::vector<Reference>>;

/// What each asset refers to: a document to every asset whose path is one of its texts, a sprite to its atlas.
ReferenceMap FindReferences(const AssetSet& assets);

}  // namespace Packer
