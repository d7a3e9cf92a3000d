#pragma once

#include "packer/bundling/BundleBuild.h"

namespace Packer {

/// Brings the folder that the program runs from, and that any web server can offer, up to date. Files that are
/// already right are not touched; those that no longer belong in the two stores are removed.
///
///     BuiltIn.bundle
///     AssetBundles/                            the bundles, their manifest, the hashes of those shipped
///     dlc/<platform>/version.txt               derived from the manifest
///     dlc/<platform>/<version>/AssetBundles/   the same again, as a content server offers it
void WriteDataFolder(const std::filesystem::path& folder, const BundlePlan& plan, const BuiltBundles& built,
                     BuildCache& cache);

}  // namespace Packer
