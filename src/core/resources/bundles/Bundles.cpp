/*
 * Keeps the open bundles in a table by name, so that loads of the same name share one counted
 * bundle. Opening a bundle loads its dependencies through the same functions, with `isRoot` false.
 * `Update` closes finished bundles without references, and `MountFinished` mounts the background
 * bundles that are ready.
 */
#include "core/resources/bundles/Bundles.h"

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/bundles/BundleAsync.h"
#include "engine/bundles/BundleCache.h"

namespace AB {
namespace {

/// The maximum length of a chain of dependencies. Each bundle opens its dependencies recursively, so a longer chain in
/// a server's bundle table could overflow the stack.
constexpr int kLongestChain = 256;

enum class Opening { AtOnce, InBackground };

struct OpenBundles {
    OrderedMap<std::string, std::shared_ptr<Bundle>> byName;
    // The names that the current root load has requested so far.
    std::unordered_set<std::string> visited;
    // The number of nested `Initialize` calls now running.
    int chainLength = 0;
    /// Bundles opened in the background that `MountFinished` has not mounted yet.
    std::vector<std::shared_ptr<Bundle>> unmounted;
};

Immortal<OpenBundles> gOpenBundles;

std::shared_ptr<Bundle> Create(const std::string& name, Opening opening) {
    const bool ships = Bundles::IsInternal(name);
    if (opening == Opening::AtOnce)
        return ships ? std::make_shared<BundleInternal>(name) : std::make_shared<Bundle>(name);
    return gOpenBundles->unmounted.emplace_back(ships ? std::make_shared<BundleInternalAsync>(name)
                                                      : std::make_shared<BundleAsync>(name));
}

Status MayOpen(const std::string& name) {
    if (gOpenBundles->chainLength >= kLongestChain) return Failure{name + ": the chain of dependencies is too long"};
    return BundleCache::CheckName(name);
}

std::shared_ptr<Bundle> Open(const std::string& name, Opening opening) {
    const std::shared_ptr<Bundle> bundle = Create(name, opening);
    // A refused bundle is returned with its error set and is not initialized. With a limit of 256,
    // the 257th nested bundle is refused.
    if (const Status allowed = MayOpen(name); !allowed) {
        bundle->SetError(allowed.Error());
        Log::Error(allowed.Error());
        return bundle;
    }
    ++gOpenBundles->chainLength;
    bundle->Initialize();
    --gOpenBundles->chainLength;
    return bundle;
}

std::shared_ptr<Bundle> LoadInternal(const std::string& name, Opening opening, bool isRoot) {
    OpenBundles& state = *gOpenBundles;
    // Without this, dependencies requested by an earlier root load would be skipped as if they
    // formed a cycle.
    if (isRoot) state.visited.clear();
    // Must precede `Open`, because the table receives the bundle only after its dependencies have
    // been requested. Otherwise a cycle would open the same bundle again.
    state.visited.insert(name);
    // The opening mode matters only for a new name. An immediate load can therefore get a bundle
    // that is still opening in the background.
    if (!state.byName.Contains(name)) state.byName.Add(name, Open(name, opening));
    const std::shared_ptr<Bundle> bundle = *state.byName.Find(name);
    bundle->Load();
    return bundle;
}

}  // namespace

std::shared_ptr<Bundle> Bundles::Load(const std::string& bundleName, bool isRoot) {
    return LoadInternal(bundleName, Opening::AtOnce, isRoot);
}

std::shared_ptr<Bundle> Bundles::LoadAsync(const std::string& bundleName, bool isRoot) {
    return LoadInternal(bundleName, Opening::InBackground, isRoot);
}

bool Bundles::IsCyclicDependsLoaded(const std::string& bundleName) {
    return gOpenBundles->visited.contains(bundleName);
}

void Bundles::Update() {
    // Loops over a copy because the body removes entries. Disposing a bundle can bring a
    // dependency's count to zero. The dependency then closes when the loop reaches it, or in the
    // next call.
    for (const auto& [name, bundle] : OrderedMap(gOpenBundles->byName)) {
        if (!bundle->isDone() || bundle->references >= 1) continue;
        bundle->Dispose();
        gOpenBundles->byName.Remove(name);
    }
}

// Ignores the reference count, but leaves a bundle that is still loading in the table.
void Bundles::UnloadBundle(const std::string& bundleName) {
    const std::shared_ptr<Bundle>* bundle = gOpenBundles->byName.Find(bundleName);
    if (!bundle || !(*bundle)->isDone()) return;
    Qelt::D::Error("UnloadBundle:" + bundleName);
    // A finished background bundle may not be mounted yet. Without this call, `DisposeSelf` would
    // have nothing to close, and the bundle would be mounted after its removal.
    MountFinished();
    (*bundle)->DisposeSelf();
    gOpenBundles->byName.Remove(bundleName);
}

void Bundles::MountFinished() {
    std::erase_if(gOpenBundles->unmounted, [](const std::shared_ptr<Bundle>& bundle) {
        if (!bundle->isDone()) return false;
        // Called only for its effect of mounting the file. The bundle leaves the list even if
        // mounting fails.
        bundle->assetBundle();
        return true;
    });
}

}  // namespace AB
