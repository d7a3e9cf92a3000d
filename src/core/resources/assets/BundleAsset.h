#pragma once

#include "core/resources/assets/Asset.h"
#include "core/resources/bundles/Bundle.h"

namespace AB {

/// An entry that takes its asset out of its bundle at once.
class BundleAsset : public Asset {
public:
    /// The bundle that this entry holds.
    std::shared_ptr<Bundle> request;

    void Initialize() override;

protected:
    /// Logs when there is none.
    bool HasBundle() const;
    void OnDispose() override;
};

/// An entry that takes its asset out of its bundle in the background. Asking whether it is done is what moves it on.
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
