#pragma once

#include "packer/AssetSet.h"

namespace Packer {

/// The data that the packing steps and the checks share. Packer.cpp lists the steps and the checks.
struct PackJob {
    explicit PackJob(std::filesystem::path cacheFolder) : cache(std::move(cacheFolder)) {}

    /// Runs `work`. If `work` throws, reports a problem of the asset's file and returns false.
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
