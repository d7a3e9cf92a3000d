#pragma once

#include "packer/AssetSet.h"

namespace Packer {

/// What the steps and checks of one run work on. Each step and check is a `void (PackJob&)`, listed in Packer.cpp.
struct PackJob {
    explicit PackJob(std::filesystem::path cacheFolder) : cache(std::move(cacheFolder)) {}

    /// Runs `work`; if it throws, that is a problem of the asset's file and the answer is false.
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
