/*
 * Opens a bundle in the background and mounts it in `assetBundle` once its file and its
 * dependencies are ready. `Initialize` starts the requests, `isDone` polls them, and `Finish`
 * blocks until they are complete. Mounting clears `request_`, so without an error an empty request
 * after `Initialize` means that the bundle is mounted or disposed.
 */
#include "core/resources/bundles/BundleAsync.h"

#include "base/Log.h"
#include "base/Strings.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"

namespace AB {

void BundleAsync::Initialize() {
    request_ = Request();
    // Catches only an error that is known at the start. A later one stays in the request until
    // `assetBundle` logs it.
    if (!request_->Error().empty()) {
        SetError(name + " LoadFromFileAsync falied.");
        Log::Error(*error() + " " + request_->Error());
    }
    for (const std::string& needed : DependencyNames()) {
        if (Bundles::IsCyclicDependsLoaded(needed)) {
            Log::Warning("Cyclic dependence " + name);
        } else {
            dependencies.push_back(Bundles::LoadAsync(needed, /*isRoot=*/false));
        }
    }
}

void BundleAsync::Finish() {
    for (const std::shared_ptr<Bundle>& dependency : dependencies) dependency->Finish();
    if (request_) request_->Finish();
    assetBundle();
}

float BundleAsync::progress() {
    if (error() || !request_) return 1;
    float sum = request_->Progress();
    for (const std::shared_ptr<Bundle>& dependency : dependencies) sum += dependency->progress();
    // The added 1 stands for the bundle's own file. With the file at 0.5 and two dependencies at 1
    // and 0, the result is 1.5 / 3 = 0.5.
    return sum / static_cast<float>(dependencies.size() + 1);
}

bool BundleAsync::isDone() {
    if (error() || !request_) return true;
    for (const std::shared_ptr<Bundle>& dependency : dependencies) {
        // Polled before the error is read, because this call can set the error from a deeper
        // dependency.
        const bool dependencyIsDone = dependency->isDone();
        if (dependency->error()) {
            SetError("Falied to load Dependencies " + dependency->name + " : " + *dependency->error());
            return true;
        }
        if (!dependencyIsDone) return false;
    }
    return request_->IsDone();
}

std::shared_ptr<MountedBundle> BundleAsync::assetBundle() {
    if (!isDone() || error()) return nullptr;
    if (!request_) return assetBundle_;
    if (!request_->Error().empty()) {
        Log::Error(name);
        Log::Error(request_->Error());
        return nullptr;
    }
    // Mounts the dependencies first. If one cannot be mounted, `request_` is kept, so a later call
    // tries again.
    for (const std::shared_ptr<Bundle>& dependency : dependencies) {
        if (!dependency->assetBundle()) return nullptr;
    }
    // The exchange makes later calls return the stored bundle instead of mounting the file again.
    assetBundle_ = MountedBundle::Mount(std::exchange(request_, nullptr)->File());
    return assetBundle_;
}

void BundleAsync::OnDispose() {
    request_ = nullptr;
    Bundle::OnDispose();
}

std::shared_ptr<BundleRequest> BundleInternalAsync::Request() const {
    return BundleRequest::OpenFile(Helper::GetInternalPath(Strings::ToLower(name)));
}

}  // namespace AB
