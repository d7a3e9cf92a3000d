/*
 * Opens a bundle's file, mounts it, and holds references to the bundles it depends on until
 * `Dispose`. Asset loads pass through `IsOpen`, which mounts what is ready. Derived classes
 * override `Request` to choose the source of the file, or `Initialize` to open it in the
 * background.
 */
#include "core/resources/bundles/Bundle.h"

#include "base/Log.h"
#include "base/Strings.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"

namespace AB {

void Bundle::Initialize() {
    const std::shared_ptr<BundleRequest> request = Request();
    request->Finish();
    if (request->Error().empty()) {
        assetBundle_ = MountedBundle::Mount(request->File());
    } else {
        SetError(name + " LoadFromFile failed.");
        Log::Error(*error_ + " " + request->Error());
    }
    for (const std::string& needed : DependencyNames()) {
        // Skips what the current root load has already visited. If A needs B and B needs A,
        // loading A opens B, and B skips A, so the recursion ends.
        if (Bundles::IsCyclicDependsLoaded(needed)) continue;
        dependencies.push_back(Bundles::Load(needed, /*isRoot=*/false));
        // The dependency may still be opening for an earlier background load, but this bundle
        // counts as done when `Initialize` returns.
        dependencies.back()->Finish();
    }
}

Ref<Object> Bundle::LoadAsset(std::string_view assetName, const ObjectType* assetType) {
    return CanLoadAssets() ? assetBundle_->Load(assetName, assetType) : nullptr;
}

std::shared_ptr<AssetLoad> Bundle::LoadAssetAsync(std::string_view assetName, const ObjectType* assetType) {
    return CanLoadAssets() ? assetBundle_->LoadInBackground(assetName, assetType) : nullptr;
}

void Bundle::Unload() {
    // Only lowers the count. `Bundles::Update` closes the bundle later.
    if (--references < 0) Log::Error("refCount < 0");
}

void Bundle::Dispose() {
    OnDispose();
    // The list is emptied first, so a second `Dispose` does not release the dependencies again.
    for (const std::shared_ptr<Bundle>& dependency : std::exchange(dependencies, {})) dependency->Unload();
}

std::shared_ptr<BundleRequest> Bundle::RequestFile(const std::string& name) {
    return Bundles::IsInternal(name) ? BundleRequest::OpenFile(Helper::GetInternalPath(name)) : RequestRemote(name);
}

std::shared_ptr<BundleRequest> Bundle::RequestRemote(const std::string& name) {
    const RemoteBundle remote{
        .name = name, .url = Helper::GetDataPath(Strings::ToLower(name)), .hash = Bundles::GetHash128(name)};
    return BundleRequest::DownloadOrUseOlder(remote, Helper::GetInternalPath(name));
}

std::vector<std::string> Bundle::DependencyNames() const {
    return Bundles::GetBundleDependencies(Strings::ToLower(name)).value_or(std::vector<std::string>());
}

bool Bundle::IsOpen() {
    // The virtual call is needed: for a background bundle it mounts the file, and the field stays
    // null until then.
    if (error_ || !assetBundle()) return false;
    Bundles::MountFinished();
    return true;
}

void Bundle::Close(Content::LoadedAssets loadedAssets) {
    if (assetBundle_) std::exchange(assetBundle_, nullptr)->Close(loadedAssets);
}

std::shared_ptr<BundleRequest> BundleInternal::Request() const {
    return BundleRequest::OpenFile(Helper::GetInternalPath(name));
}

}  // namespace AB
