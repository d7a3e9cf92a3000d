#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// The file bundles.json of the content: which folder goes into which bundle.
struct BundleRules {
    static constexpr char kPath[] = "bundles.json";

    /// Folders and files of the bundle that the engine opens at start.
    std::vector<std::string> builtIn;
    /// The template that also gets a bundle of its own, with copies of its pictures. May be empty.
    std::string loadingScreen;
    /// Each folder is one bundle, named after it. An asset belongs to the innermost.
    std::vector<std::string> folders;
    std::string source = kPath;

    /// Takes the file out of the job's assets.
    static BundleRules TakeFrom(PackJob& job);

    /// A scene that is not built in has a bundle to itself. Empty for an asset that no rule covers.
    std::string BundleOf(const PackedAsset& asset) const;
};

}  // namespace Packer
