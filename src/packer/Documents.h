#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Whether an asset is JSON that the engine reads: a template, scene, settings asset, material or animation.
bool IsDocument(const PackedAsset& asset);

/// A place where one asset names another.
struct Reference {
    const PackedAsset* target;
    int line;
};

using ReferenceMap = std::map<const PackedAsset*, std::vector<Reference>>;

/// What each asset refers to: a document to every asset whose path is one of its texts, a sprite to its atlas.
ReferenceMap FindReferences(PackJob& job);

}  // namespace Packer
