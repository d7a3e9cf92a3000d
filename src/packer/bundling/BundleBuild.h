#pragma once

#include "engine/bundles/Hash128.h"
#include "packer/bundling/BundlePlan.h"

namespace Packer {

struct BuiltBundle {
    /// In the build cache.
    std::filesystem::path file;
    Hash128 hash;
};

using BuiltBundles = std::map<std::string, BuiltBundle>;

/// Makes the assets that changed and the bundles that hold them. Gives nothing once the job has a problem.
BuiltBundles BuildBundles(PackJob& job, const BundlePlan& plan);

}  // namespace Packer
