#pragma once

#include "packer/bundling/BundleBuild.h"

namespace Packer {

/// Updates the data folder, from which the program runs and which any web server can serve. Does not touch unchanged
/// files. In the folders AssetBundles and dlc/<platform>, removes all files that are not part of the new data.
///
///     BuiltIn.bundle
///     AssetBundles/                            the bundles, their manifest and their hashes
///     dlc/<platform>/version.txt               a hash of the manifest
///     dlc/<platform>/<version>/AssetBundles/   a copy for the content server
void WriteDataFolder(const std::filesystem::path& folder, const BundlePlan& plan, const BuiltBundles& built,
                     BuildCache& cache);

}  // namespace Packer
