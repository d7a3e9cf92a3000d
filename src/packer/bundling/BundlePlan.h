#pragma once

#include "packer/bundling/BundleRules.h"

namespace Packer {

struct PlannedBundle {
    /// The keys are paths in the bundle.
    std::map<std::string, const PackedAsset*> assets;
    /// Assets of other bundles, copied so that this bundle has no dependencies. Not listed in the manifest.
    std::set<const PackedAsset*> copies;
    std::set<std::string> dependencies;
};

/// The keys are bundle names. Always contains the built-in bundle.
using BundlePlan = std::map<std::string, PlannedBundle>;

/// Assigns the assets to bundles, and finds each bundle's dependencies from the references of its assets.
BundlePlan PlanBundles(PackJob& job, const BundleRules& rules);

}  // namespace Packer
