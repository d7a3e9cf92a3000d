#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// The content's file bundles.json, which assigns folders to bundles.
struct BundleRules {
    static constexpr char kPath[] = "bundles.json";

    /// Folders and files of the bundle that the engine opens at start.
    std::vector<std::string> builtIn;
    /// The path of the loading screen's template. A separate bundle contains a copy of the template and its pictures.
    /// May be empty.
    std::string loadingScreen;
    /// Each folder becomes a bundle named after the folder. An asset belongs to the innermost folder.
    std::vector<std::string> folders;
    std::string source = kPath;

    /// Reads the file and removes it from the job's assets.
    static BundleRules TakeFrom(PackJob& job);

    /// A scene that is not built in has its own bundle. Returns an empty name if no rule covers the asset.
    std::string BundleOf(const PackedAsset& asset) const;
};

}  // namespace Packer
