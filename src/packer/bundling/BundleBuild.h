#pragma once

#include "engine/bundles/Hash128.h"
#include "packer/bundling/BundlePlan.h"

namespace Packer {

struct BuiltBundle {
    /// A file of the build cache.
    std::filesystem::path file;
    Hash128 hash;
};

using BuiltBundles = std::map<std::string, BuiltBundle>;

/// Builds the changed assets and the bundles that contain them. Returns nothing if the job has problems.
BuiltBundles BuildBundles(PackJob& job, const BundlePlan& plan);

}  // namespace Packer
