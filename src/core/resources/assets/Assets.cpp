/*
 * Keeps one cache entry for each lower-case path and runs the loads that fill it. A load finds or
 * creates the entry, counts a reference, and then calls the callback directly or starts a task
 * that waits for the entry. A new entry takes its bundle name from the bundle table, and
 * initializes only when no release operation is running.
 */
#include "core/resources/assets/Assets.h"

#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/resources/assets/BundleAsset.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/scene/Scenes.h"

namespace AB {
namespace {

struct Cache {
    Ref<Assets> instance;
    std::string assetPath;
    std::unordered_map<std::string, std::shared_ptr<Asset>> entries;
    /// The operation that `Content::ReleaseUnused` returned last.
    std::shared_ptr<Operation> release;
};

Immortal<Cache> gAssetCache;

bool IsReleasing() { return gAssetCache->release && !gAssetCache->release->IsDone(); }

// The parameters are passed by value because a coroutine keeps its own copies across `co_await`.
Task InitializeAfter(std::shared_ptr<Operation> release, std::shared_ptr<Asset> entry) {
    co_await release;
    entry->Initialize();
}

Task CompleteWhenDone(std::shared_ptr<Asset> entry, Assets::Completion overAction) {
    // Each call of `isDone` continues the load. `co_await` does not call `isDone` before the next frame. Call `isDone`
    // here to continue the load in this frame.
    entry->isDone();
    co_await entry;
    overAction(*entry);
}

std::shared_ptr<Asset> CreateEntry(const std::string& key, const ObjectType* type, bool asyncMode) {
    const std::shared_ptr<Asset> entry =
        asyncMode ? std::make_shared<BundleAssetAsync>() : std::make_shared<BundleAsset>();
    entry->assetPath = key;
    entry->assetType = type;
    // The bundle name is looked up only here, so an entry created before the table was loaded
    // keeps an empty name.
    if (const BundleName* location = Bundles::GetBundleName(key, /*fix=*/true))
        entry->bundlePath = location->bundleName;

    const std::shared_ptr<Operation> release = IsReleasing() ? gAssetCache->release : nullptr;
    // A background load can wait for the release in a task. An immediate load must finish the
    // release before it initializes the entry.
    if (release && asyncMode) {
        Assets::Instance()->StartTask(InitializeAfter(release, entry));
    } else {
        if (release) release->Finish();
        entry->Initialize();
    }
    return entry;
}

std::shared_ptr<Asset> LoadInternal(const std::string& path, const ObjectType* type, bool asyncMode) {
    const std::string key = Strings::ToLower(path);
    auto found = gAssetCache->entries.find(key);
    // The type and the mode matter only for a new key. For example, "UI/A.png" and "ui/a.png"
    // share the key "ui/a.png", so an immediate load of the second gets the background entry that
    // the first created.
    if (found == gAssetCache->entries.end())
        found = gAssetCache->entries.emplace(key, CreateEntry(key, type, asyncMode)).first;
    const std::shared_ptr<Asset> entry = found->second;
    entry->Load();
    return entry;
}

}  // namespace

REGISTER_TYPE(Assets);

Ref<Assets> Assets::Instance() {
    if (!gAssetCache->instance) gAssetCache->instance = Scenes::CreateLasting("Assets")->AddComponent<Assets>();
    return gAssetCache->instance;
}

const std::string& Assets::AssetPath() { return gAssetCache->assetPath; }
void Assets::SetAssetPath(std::string url) { gAssetCache->assetPath = std::move(url); }

Task Assets::Initialize() { return Bundles::Initialize(); }

bool Assets::Exists(const std::string& path) { return Bundles::GetBundleName(Strings::ToLower(path), /*fix=*/true); }
bool Assets::ExistsPrefab(const std::string& path) { return Bundles::GetBundleName(path, /*fix=*/false); }

std::shared_ptr<Asset> Assets::LoadAssetT(const ObjectType* type, const std::string& path, Completion overAction,
                                          bool asyncMode, bool fixExt) {
    const std::shared_ptr<Asset> entry = LoadInternal(fixExt ? Helper::FixTextAssetExt(path) : path, type, asyncMode);
    if (asyncMode) {
        Instance()->StartTask(CompleteWhenDone(entry, std::move(overAction)));
    } else {
        overAction(*entry);
    }
    return entry;
}

std::shared_ptr<Asset> Assets::LoadAsset(const std::string& path, Completion overAction, bool asyncMode) {
    return LoadAssetT(nullptr, path, std::move(overAction), asyncMode, /*fixExt=*/true);
}

Task Assets::UnloadUnusedAssets() {
    // A call during a running release returns at once and does not wait for it.
    if (IsReleasing()) co_return;
    gAssetCache->release = Content::ReleaseUnused();
    co_await gAssetCache->release;
}

// An entry that a caller or a running task still holds stays alive, but a later load of its path
// creates a new entry.
void Assets::WhenDestroyed() { gAssetCache->entries.clear(); }

}  // namespace AB
