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

/// Builds all bundles of the plan, and reuses the cached ones that have not changed. Returns no bundles if the job has
/// problems.
BuiltBundles BuildBundles(PackJob& job, const BundlePlan& plan);

}  // namespace Packer
