#pragma once

#include "packer/bundling/BundleRules.h"

namespace Packer {

struct PlannedBundle {
    /// By the path they have in the bundle.
    std::map<std::string, const PackedAsset*> assets;
    /// Assets that belong elsewhere and are here too, so that the bundle needs no other. The manifest omits them.
    std::set<const PackedAsset*> copies;
    std::set<std::string> dependencies;
};

/// By bundle name. The built-in bundle is always among them.
using BundlePlan = std::map<std::string, PlannedBundle>;

/// Shares the assets out, and derives what each bundle needs from what its assets refer to.
BundlePlan PlanBundles(PackJob& job, const BundleRules& rules);

}  // namespace Packer
