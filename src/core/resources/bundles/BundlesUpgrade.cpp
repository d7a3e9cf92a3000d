#include "base/Guard.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/bundles/BundleCache.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace AB {
namespace {

constexpr int kDownloadsAtOnce = 8;

/// After so many failures in a row the server has nothing for us, however many bundles its manifest names.
constexpr int kMostFailures = 40;

/// A single failure says the same if no download has got on by so much for so long. A server that lets its answers drip
/// is as good as silent.
constexpr double kLeastBytes = 1000;
constexpr double kLongestSilenceSeconds = 10;

/// What one run of downloads shares with the task of each. Sums are kept as doubles, which a server's sizes cannot
/// overflow and which end on the exact total.
struct UpgradeRun {
    Bundles::UpgradeProgress report;
    double totalBytes = 0;
    double reachedBytes = 0;
    int running = 0;
    int failuresInARow = 0;
    /// When the server last delivered something, in awake seconds: what fails while the game rests in the background
    /// says nothing of the server.
    double heardAt = Time::AwakeSeconds();

    void NoteSignOfLife() { heardAt = Time::AwakeSeconds(); }
    bool IsHopeless() const {
        const bool isSilent = Time::AwakeSeconds() - heardAt > kLongestSilenceSeconds;
        return failuresInARow >= kMostFailures || (failuresInARow > 0 && isSilent);
    }
};

double SizeOf(const BundleData& data) { return static_cast<double>(std::max<int64_t>(data.bundleSize, 0)); }

Bundles::BundleProgress CountTowards(std::shared_ptr<UpgradeRun> run, double size) {
    return [run, size, counted = 0.0, heard = 0.0](const std::string&, float progress, bool over) mutable {
        const double reached = std::floor(size * std::max(progress, 0.0f));
        if (!over && reached - heard >= kLeastBytes) {
            heard = reached;
            run->NoteSignOfLife();
        }
        run->reachedBytes += reached - std::exchange(counted, reached);
        run->report(static_cast<float>(run->reachedBytes), static_cast<float>(run->totalBytes));
    };
}

RemoteBundle Remote(const std::string& name, const Hash128& hash) { return {name, Helper::GetDataPath(name), hash}; }

Task Fetch(std::shared_ptr<UpgradeRun> run, BundleData data) {
    const bool arrived =
        co_await Bundles::UpgradeBundle(data.bundleName, data.bundleHash128(), CountTowards(run, SizeOf(data)));
    --run->running;
    run->failuresInARow = arrived ? 0 : run->failuresInARow + 1;
    if (arrived) run->NoteSignOfLife();
}

}  // namespace

BundleDataMap Bundles::GetChangedList() {
    BundleDataMap changed;
    for (const auto& [key, data] : Table()) {
        if (!data.bundleInPack && !BundleCache::IsVersionCached(data.bundleName, data.bundleHash128())) {
            changed.Add(key, data);
        }
    }
    return changed;
}

Task Bundles::UpgradeChangedBundles(UpgradeProgress dealcb, Callback<> overcb) {
    co_await UpgradeBundles(GetChangedList(), dealcb);
    overcb();
}

Task Bundles::UpgradeBundles(BundleDataMap bundlesToUpgrade, UpgradeProgress dealcb) {
    const auto run = std::make_shared<UpgradeRun>(dealcb);
    for (const auto& [key, data] : bundlesToUpgrade) run->totalBytes += SizeOf(data);
    int givenUp = 0;
    for (const auto& [key, data] : bundlesToUpgrade) {
        if (run->IsHopeless()) {
            BundleRequest::GiveUp(Remote(data.bundleName, data.bundleHash128()));
            ++givenUp;
            continue;
        }
        ++run->running;
        Qelt::CoroutineMgr::StartCoroutine(Fetch(run, data));
        while (run->running >= kDownloadsAtOnce) co_await Wait::EndOfFrame();
    }
    if (givenUp > 0) {
        Qelt::D::Error("UpgradeBundles: the server does not deliver, so {0} more downloads are not tried", givenUp);
    }
    while (run->running > 0) co_await Wait::EndOfFrame();
}

TaskOf<bool> Bundles::UpgradeBundle(std::string bundleName, Hash128 bundleHash, BundleProgress handle) {
    const auto request = BundleRequest::Download(Remote(bundleName, bundleHash));
    // Guarded, or a progress display that throws would leave its run waiting for ever.
    const auto report = [&](bool over) { Guard([&] { handle(bundleName, request->Progress(), over); }); };
    while (!request->IsDone()) {
        report(/*over=*/false);
        co_await Wait::EndOfFrame();
    }
    if (!request->Error().empty()) {
        Qelt::D::Error("UpgradeBundle: Fail to download {0}, {1}", bundleName, request->Error());
    }
    PreprocessSpecialBundle(bundleName, *request);
    report(/*over=*/true);
    co_return request->Error().empty();
}

void Bundles::PreprocessSpecialBundle(const std::string& bundleName, const BundleRequest& request) {
    const std::string special = Helper::LogoLoadingPrefabName();
    if (!Strings::Contains(bundleName, special) || !request.Error().empty()) return;
    if (const Status written = Files::Write(Folders::Persistent() / special, request.File().AllBytes()); !written) {
        Qelt::D::Error("PreprocessSpecialBundle: " + written.Error());
    }
}

}  // namespace AB
