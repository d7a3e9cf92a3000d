#pragma once

#include "packer/AssetSet.h"

namespace Packer {

/// The data of one run of the packer. All packing steps and checks get this object. Packer.cpp lists them.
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
