/*
 * Swaps each asset whose stored path differs from its current one for a renamed copy, and leaves
 * the rest of the job alone.
 */
#include "packer/steps/TextNames.h"

#include "core/resources/manifest/Helper.h"

namespace Packer {

void RenameTexts(PackJob& job) {
    for (const PackedAsset* asset : job.assets.All()) {
        std::string storedPath = AB::Helper::FixTextAssetExt(asset->path);
        if (storedPath == asset->path) continue;
        PackedAsset renamed = *asset;
        job.assets.Remove(renamed.path);
        renamed.path = std::move(storedPath);
        job.assets.Add(std::move(renamed));
    }
}

}  // namespace Packer
