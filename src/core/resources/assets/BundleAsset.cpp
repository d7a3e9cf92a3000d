/*
 * Fills cache entries from their bundles. Both kinds of entry request the bundle in `Initialize`
 * and give it back in `OnDispose`. The immediate kind asks for the asset at once. The background
 * kind advances when `isDone` is polled, first past the bundle and then past the asset.
 */
#include "core/resources/assets/BundleAsset.h"

#include "base/Log.h"
#include "core/resources/bundles/Bundles.h"

namespace AB {

void BundleAsset::Initialize() {
    if (!HasBundle()) return;
    request = Bundles::Load(bundlePath);
    LoadFromBundle();
}

void BundleAsset::Load() {
    Asset::Load();
    if (isTooEarly_ && request && request->isDone()) LoadFromBundle();
}

void BundleAsset::LoadFromBundle() {
    // Bundles are shared by name, so this one may still be opening for an earlier background load.
    // The flag then lets a later `Load` try again.
    isTooEarly_ = !request->isDone();
    asset = request->LoadAsset(assetPath, assetType);
}

bool BundleAsset::HasBundle() const {
    if (bundlePath.empty()) Log::Error("bundlePath is Null <= " + assetPath);
    return !bundlePath.empty();
}

void BundleAsset::OnDispose() {
    if (request) std::exchange(request, nullptr)->Unload();
}

void BundleAssetAsync::Initialize() {
    if (HasBundle()) {
        request = Bundles::LoadAsync(bundlePath);
    } else {
        loadState_ = LoadState::Done;
    }
}

bool BundleAssetAsync::isDone() {
    if (request && loadState_ != LoadState::Done) Advance();
    return loadState_ == LoadState::Done;
}

void BundleAssetAsync::Advance() {
    // This call must precede the error check, because `isDone` can copy a dependency's error into
    // the bundle.
    const bool bundleIsDone = request->isDone();
    if (request->error()) {
        Log::Error(*request->error());
        loadState_ = LoadState::Done;
    } else if (loadState_ == LoadState::WaitingForBundle && bundleIsDone) {
        abRequest_ = request->LoadAssetAsync(assetPath, assetType);
        loadState_ = abRequest_ ? LoadState::LoadingAsset : LoadState::Done;
    } else if (loadState_ == LoadState::LoadingAsset && abRequest_->IsDone()) {
        asset = abRequest_->Loaded();
        loadState_ = LoadState::Done;
    }
}

float BundleAssetAsync::progress() {
    if (!request || request->error() || loadState_ == LoadState::Done) return 1;
    // The asset and the bundle count half each: with the asset at 0.4 and the bundle at 1, the
    // result is 0.7.
    return loadState_ == LoadState::WaitingForBundle ? 0 : (abRequest_->Progress() + request->progress()) / 2;
}

void BundleAssetAsync::OnDispose() {
    BundleAsset::OnDispose();
    abRequest_ = nullptr;
    loadState_ = LoadState::WaitingForBundle;
}

}  // namespace AB
