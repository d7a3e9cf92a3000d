/*
 * Owns adopted assets in a map by instance id until `TearDown` hands them to `DeferredDeletion`,
 * which frees them later.
 */
#include "engine/object/Asset.h"

#include <unordered_map>

#include "base/Immortal.h"
#include "engine/object/Census.h"
#include "engine/object/DeferredDeletion.h"

namespace {

Immortal<std::unordered_map<int, std::unique_ptr<Asset>>> gAssets;

}  // namespace

Ref<Asset> Asset::Adopt(std::unique_ptr<Asset> asset) {
    const Ref<Asset> adopted = asset.get();
    gAssets->emplace(adopted.InstanceId(), std::move(asset));
    return adopted;
}

void Asset::TearDown() {
    Expire();
    // The id outlives `Expire`, so the lookup still works. A repeated call finds no entry.
    if (auto owned = gAssets->extract(InstanceId())) DeferredDeletion::Add(std::move(owned.mapped()));
}

size_t CountLivingAssets() { return gAssets->size(); }
