#pragma once

#include "core/resources/bundles/Bundle.h"

namespace AB {

/// From the remote store, in the background. It is done when it and its dependencies are, or one of them has failed.
class BundleAsync : public Bundle {
public:
    using Bundle::Bundle;

    void Initialize() override;
    void Finish() override;
    float progress() override;
    bool isDone() override;
    /// Null until all dependencies have theirs too. A failed download is logged at every call.
    std::shared_ptr<MountedBundle> assetBundle() override;

private:
    void OnDispose() override;

    std::shared_ptr<BundleRequest> request_;
};

/// From the read-only data, in the background.
class BundleInternalAsync final : public BundleAsync {
public:
    using BundleAsync::BundleAsync;

private:
    std::shared_ptr<BundleRequest> Request() const override;
};

}  // namespace AB
