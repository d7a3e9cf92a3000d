#pragma once

#include "core/resources/bundles/Bundle.h"

namespace AB {

/// A bundle from the content server, opened in the background. `isDone` returns true if the bundle and its dependencies
/// are loaded, or if the load has failed.
class BundleAsync : public Bundle {
public:
    using Bundle::Bundle;

    void Initialize() override;
    void Finish() override;
    float progress() override;
    bool isDone() override;
    /// Returns null until the bundle and its dependencies are loaded. After a failed download, each call logs the error
    /// and returns null.
    std::shared_ptr<MountedBundle> assetBundle() override;

private:
    void OnDispose() override;

    std::shared_ptr<BundleRequest> request_;
};

/// A bundle that ships with the program, opened in the background.
class BundleInternalAsync final : public BundleAsync {
public:
    using BundleAsync::BundleAsync;

private:
    std::shared_ptr<BundleRequest> Request() const override;
};

}  // namespace AB
