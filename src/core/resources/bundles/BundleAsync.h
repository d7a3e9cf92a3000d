#pragma once

#include "core/resources/bundles/Bundle.h"

namespace AB {

/// A bundle from the remote store, opened in the background. It is done when it and its dependencies are, or one of
/// them has failed.
class BundleAsync : public Bundle {
public:
    using Bundle::Bundle;

    void Initialize() override;
    void Finish() override;
    float progress() override;
    bool isDone() override;
    /// Null until the dependencies have their asset bundles too. A failed download is logged at every call.
    std::shared_ptr<MountedBundle> assetBundle() override;

private:
    void OnDispose() override;

    std::shared_ptr<BundleRequest> request_;
};

/// A bundle from the read-only data, opened in the background.
class BundleInternalAsync final : public BundleAsync {
public:
    using BundleAsync::BundleAsync;

private:
    std::shared_ptr<BundleRequest> Request() const override;
};

}  // namespace AB
