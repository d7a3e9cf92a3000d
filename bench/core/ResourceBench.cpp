/*
 * Measures how long it takes to open the shipped bundles and to create objects from a template
 * that is already cached. Reading the same bundles as plain files gives the part of the opening
 * time that is due to file access. The template benchmark does not use shipped content: it writes
 * a small bundle of its own to a temporary folder and loads it once before the timing starts.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "base/Strings.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/object/DeferredDeletion.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using AB::Bundles;

// Large blocks that malloc maps separately are missing from uordblks, so hblkhd is added.
size_t HeapInUse() { return mallinfo2().uordblks + mallinfo2().hblkhd; }

std::vector<std::shared_ptr<AB::Bundle>> OpenAll() {
    std::vector<std::shared_ptr<AB::Bundle>> bundles;
    for (const auto& [name, data] : Bundles::Table()) bundles.push_back(Bundles::Load(name));
    return bundles;
}

void CloseAll(const std::vector<std::shared_ptr<AB::Bundle>>& bundles) {
    for (const auto& bundle : bundles) bundle->Unload();
    // Unloading continues in Update, so there are as many rounds as bundles before the next
    // iteration opens them again.
    for (size_t round = 0; round < bundles.size(); ++round) Bundles::Update();
}

void OpenManifestAndAllBundles(benchmark::State& state) {
    for (auto _ : state) {
        LoadShippedBundles();
        // Taken after the manifest is loaded, so that the heap per bundle does not include the
        // manifest.
        const size_t heapBefore = HeapInUse();
        const auto bundles = OpenAll();
        state.PauseTiming();
        state.counters["bundles"] = static_cast<double>(bundles.size());
        state.counters["heap per bundle"] = static_cast<double>(HeapInUse() - heapBefore) / bundles.size();
        CloseAll(bundles);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenManifestAndAllBundles)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void ReadManifestAndAllBundlesAsPlainFiles(benchmark::State& state) {
    // Stays outside the loop, because here the manifest only supplies the names of the files.
    LoadShippedBundles();
    for (auto _ : state) {
        size_t bytes = Files::Read(AB::Helper::GetInternalPath(AB::Helper::ManifestName))->size();
        for (const auto& [name, data] : Bundles::Table())
            bytes += Files::Read(AB::Helper::GetInternalPath(name))->size();
        state.counters["bytes"] = static_cast<double>(bytes);
    }
}
BENCHMARK(ReadManifestAndAllBundlesAsPlainFiles)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// Adds a bundle with one template of a hundred objects to the table, and loads the bundle into the cache.
void CacheTemplate(const std::string& path) {
    // Together with the root these 99 children make a hundred objects.
    const std::vector<std::string> children(99, R"({"name": "Soldier", "components": {"SpriteRenderer": {}}})");
    BundleWriter bundle;
    bundle.Add(path, AsBytes(R"({"children": [)" + Strings::Join(children, ",") + "]}"));
    AB::BundleDatas manifest;
    manifest.Datas.Add("army.ab", {.bundleInPack = true});
    manifest.Names.Add(path, {.bundleName = "army.ab"});

    const TemporaryFolder data;
    data.Write("AssetBundles/army.ab", AsText(bundle.Finish()));
    const Files::Path shipped = Folders::Data();
    // The data folder is redirected just for this one load. It has to be set back before the
    // function returns, because the temporary folder does not outlive it.
    Folders::SetData(data.Path());
    if (Bundles::InitBundleManifest(manifest.ToFile())) DestroyNow(Qelt::ResourceMgr::LoadGameObject(path));
    Folders::SetData(shipped);
}

void LoadCachedTemplateOf100Objects(benchmark::State& state) {
    const std::string path = "Assets/Army.prefab";
    // The library may call this function several times to find the number of iterations, and the
    // bundle must be added only once.
    if (!Qelt::ResourceMgr::Exists(path)) CacheTemplate(path);
    for (auto _ : state) {
        const Ref<SceneObject> army = Qelt::ResourceMgr::LoadGameObject(path);
        state.PauseTiming();
        state.counters["objects"] = 1 + army->ChildCount();
        DestroyNow(army);
        // Finishes the deletion while the timer is paused, so that its cost does not fall into the
        // next load.
        DeferredDeletion::Run();
        state.ResumeTiming();
    }
}
BENCHMARK(LoadCachedTemplateOf100Objects)->Unit(benchmark::kMicrosecond);

}  // namespace
