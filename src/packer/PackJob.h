#pragma once

#include "packer/AssetSet.h"

namespace Packer {

/// The data shared by the steps and checks of one run. Each of them is a `void (PackJob&)` listed in Packer.cpp.
struct PackJob {
    explicit PackJob(std::filesystem::path cacheFolder) : cache(std::move(cacheFolder)) {}

    /// Runs `work`. If it throws, reports a problem of the asset's file and returns false.
    bool Attempt(const PackedAsset& asset, const std::function<void()>& work) {
        try {
            work();
            return true;
        } catch (const std::exception& error) {
            problems.Add(asset.source, error.what());
            return false;
        }
    }

    Problems problems;
    BuildCache cache;
    AssetSet assets{problems};
};

}  // namespace Packer
