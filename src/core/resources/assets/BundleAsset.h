#pragma once

#include "core/resources/assets/Asset.h"
#include "core/resources/bundles/Bundle.h"

namespace AB {

/// An entry of the asset cache whose asset is loaded immediately.
class BundleAsset : public Asset {
public:
    /// The bundle that contains the asset; null if there is none.
    std::shared_ptr<Bundle> request;

    void Initialize() override;
    /// Loads the asset if the bundle was still being downloaded at the last attempt.
    void Load() override;

protected:
    /// Returns false and logs an error if the asset has no bundle.
    bool HasBundle() const;
    void OnDispose() override;

private:
    void LoadFromBundle();

    bool isTooEarly_ = false;
};

/// An entry of the asset cache whose asset is loaded in the background. Call `isDone` repeatedly, because only these
/// calls continue the load.
class BundleAssetAsync final : public BundleAsset {
public:
    void Initialize() override;
    bool isDone() override;
    float progress() override;

private:
    enum class LoadState { WaitingForBundle, LoadingAsset, Done };

    void Advance();
    void OnDispose() override;

    LoadState loadState_ = LoadState::WaitingForBundle;
    std::shared_ptr<AssetLoad> abRequest_;
};

}  // namespace AB
