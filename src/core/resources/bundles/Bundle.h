#pragma once

#include "engine/bundles/BundleRequest.h"
#include "engine/bundles/MountedBundle.h"

namespace AB {

/// An asset bundle with a reference count, created by `Bundles`. This class downloads the bundle from the content
/// server if necessary, and blocks during the download. Derived classes open the bundle in the background or from the
/// program's own files.
class Bundle {
public:
    explicit Bundle(std::string name) : name(std::move(name)) {}
    virtual ~Bundle() = default;

    const std::string name;
    int references = 0;
    /// The bundles that this bundle needs and keeps open. Bundles that the same load has already requested are left
    /// out, to prevent cycles.
    std::vector<std::shared_ptr<Bundle>> dependencies;

    /// The error if opening the bundle has failed. Errors of background downloads are only logged.
    const std::optional<std::string>& error() const { return error_; }
    void SetError(std::optional<std::string> error) { error_ = std::move(error); }
    virtual float progress() { return 1; }
    virtual bool isDone() { return true; }
    virtual std::shared_ptr<MountedBundle> assetBundle() { return assetBundle_; }
    /// Allows tasks to `co_await` the bundle.
    bool IsDone() { return isDone(); }

    /// Opens the bundle and then its dependencies.
    virtual void Initialize();
    /// Blocks until the bundle is done, which may include a download.
    virtual void Finish() {}

    /// Returns nothing if the bundle is not open or contains a scene.
    Ref<Object> LoadAsset(std::string_view assetName, const ObjectType* assetType);
    /// Returns nothing if the bundle is not open or contains a scene.
    std::shared_ptr<AssetLoad> LoadAssetAsync(std::string_view assetName, const ObjectType* assetType);
    template <class T>
    Ref<T> LoadAsset(std::string_view assetName) {
        return IsOpen() ? assetBundle_->Load<T>(assetName) : nullptr;
    }

    void Load() { ++references; }
    void Unload();
    /// Closes the bundle and releases its dependencies. Loaded assets are kept.
    void Dispose();
    /// Closes the bundle and destroys the assets loaded from it. Its dependencies stay open.
    void DisposeSelf() { Close(Content::LoadedAssets::Destroy); }

    /// Opens the bundle's file if the current version ships with the program. Otherwise calls
    /// `BundleRequest::DownloadOrUseOlder`.
    static std::shared_ptr<BundleRequest> RequestFile(const std::string& name);

protected:
    virtual std::shared_ptr<BundleRequest> Request() const { return RequestRemote(name); }
    static std::shared_ptr<BundleRequest> RequestRemote(const std::string& name);
    virtual void OnDispose() { Close(Content::LoadedAssets::Keep); }
    std::vector<std::string> DependencyNames() const;

    std::shared_ptr<MountedBundle> assetBundle_;

private:
    bool IsOpen();
    bool CanLoadAssets() { return IsOpen() && !name.ends_with(".scene"); }
    void Close(Content::LoadedAssets loadedAssets);

    std::optional<std::string> error_;
};

/// A bundle that ships with the program, opened immediately.
class BundleInternal final : public Bundle {
public:
    using Bundle::Bundle;

private:
    std::shared_ptr<BundleRequest> Request() const override;
};

}  // namespace AB
