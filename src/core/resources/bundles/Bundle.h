#pragma once

#include "engine/bundles/BundleRequest.h"
#include "engine/bundles/MountedBundle.h"

namespace AB {

/// A bundle that `Bundles` has opened, with the count of its holders. This kind comes from the remote store, at once:
/// opening it blocks for as long as a download takes.
class Bundle {
public:
    explicit Bundle(std::string name) : name(std::move(name)) {}
    virtual ~Bundle() = default;

    const std::string name;
    int references = 0;
    /// The bundles that this one holds open; one that the same load had reached before is not among them.
    std::vector<std::shared_ptr<Bundle>> dependencies;

    /// Why the bundle could not be opened.
    const std::optional<std::string>& error() const { return error_; }
    void SetError(std::optional<std::string> error) { error_ = std::move(error); }
    virtual float progress() { return 1; }
    virtual bool isDone() { return true; }
    virtual std::shared_ptr<MountedBundle> assetBundle() { return assetBundle_; }
    /// Lets a task wait for the bundle.
    bool IsDone() { return isDone(); }

    /// Opens the bundle and then its dependencies.
    virtual void Initialize();
    /// Waits until the bundle is done, which takes as long as what is left of its download.
    virtual void Finish() {}

    /// Nothing unless the bundle is open, and nothing from a scene bundle.
    Ref<Object> LoadAsset(std::string_view assetName, const ObjectType* assetType);
    /// Nothing unless the bundle is open, and nothing from a scene bundle.
    std::shared_ptr<AssetLoad> LoadAssetAsync(std::string_view assetName, const ObjectType* assetType);
    /// Nothing unless the bundle is open.
    template <class T>
    Ref<T> LoadAsset(std::string_view assetName) {
        return IsOpen() ? assetBundle_->Load<T>(assetName) : nullptr;
    }

    void Load() { ++references; }
    void Unload();
    /// Closes the bundle, keeping what was loaded from it, and lets go of its dependencies.
    void Dispose();
    /// Closes the bundle and destroys what was loaded from it; the dependencies stay held.
    void DisposeSelf() { Close(Content::LoadedAssets::Destroy); }

    /// The bundle's file, wherever its current version is.
    static std::shared_ptr<BundleRequest> RequestFile(const std::string& name);

protected:
    virtual std::shared_ptr<BundleRequest> Request() const { return RequestRemote(name); }
    static std::shared_ptr<BundleRequest> RequestRemote(const std::string& name);
    virtual void OnDispose() { Close(Content::LoadedAssets::Keep); }
    /// As the bundle table lists them.
    std::vector<std::string> DependencyNames() const;

    std::shared_ptr<MountedBundle> assetBundle_;

private:
    bool IsOpen();
    bool GivesAssets() { return IsOpen() && !name.ends_with(".scene"); }
    void Close(Content::LoadedAssets loadedAssets);

    std::optional<std::string> error_;
};

/// A bundle from the read-only data, opened at once.
class BundleInternal final : public Bundle {
public:
    using Bundle::Bundle;

private:
    std::shared_ptr<BundleRequest> Request() const override;
};

}  // namespace AB
