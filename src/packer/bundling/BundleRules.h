#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// The rules in the file bundles.json, which assign the content's files to bundles.
struct BundleRules {
    static constexpr char kPath[] = "bundles.json";

    /// Folders and files of the bundle that the engine opens at start.
    std::vector<std::string> builtIn;
    /// The path of the loading screen's template. May be empty. A separate bundle contains copies of the template and
    /// of the assets that the template uses, except fonts and shaders.
    std::string loadingScreen;
    /// Each folder becomes a bundle. An asset belongs to the bundle of the innermost folder that contains the asset.
    std::vector<std::string> folders;
    std::string source = kPath;
    /// False if the file is missing or has a mistake, which is then already reported.
    bool isValid = false;

    /// Reads the file and removes it from the job's assets.
    static BundleRules ExtractFrom(PackJob& job);

    /// A scene that is not built in has its own bundle. Returns an empty name if no rule covers the asset.
    std::string BundleOf(const PackedAsset& asset) const;
};

}  // namespace Packer
