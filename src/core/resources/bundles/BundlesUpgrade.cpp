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

/// If this many downloads fail in a row, the remaining bundles are not downloaded.
constexpr int kMostFailures = 40;

/// A download calls `NoteData` each time it has received this many more bytes.
constexpr double kLeastBytes = 1000;
/// If the last finished download failed, and `NoteData` has not been called for this time, the remaining bundles are
/// not downloaded.
constexpr double kLongestSilenceSeconds = 10;

/// State shared by the downloads of one run. Sizes are doubles, because integers could overflow with sizes from a
/// server, and floats would not add up to the exact total.
struct UpgradeRun {
    Bundles::UpgradeProgress report;
    double totalBytes = 0;
    double finishedBytes = 0;
    int running = 0;
    int failuresInARow = 0;
    /// The value of `Time::AwakeSeconds` when data was last received. This clock stops while the game is in the
    /// background.
    double lastDataAt = Time::AwakeSeconds();

    void NoteData() { lastDataAt = Time::AwakeSeconds(); }
    bool ShouldStop() const {
        const bool isSilent = Time::AwakeSeconds() - lastDataAt > kLongestSilenceSeconds;
        return failuresInARow >= kMostFailures || (failuresInARow > 0 && isSilent);
    }
};

double SizeOf(const BundleData& data) { return static_cast<double>(std::max<int64_t>(data.bundleSize, 0)); }

Bundles::BundleProgress CountTowards(std::shared_ptr<UpgradeRun> run, double size) {
    return [run, size, counted = 0.0, noted = 0.0](const std::string&, float progress, bool over) mutable {
        const double reached = std::floor(size * std::max(progress, 0.0f));
        if (!over && reached - noted >= kLeastBytes) {
            noted = reached;
            run->NoteData();
        }
        run->finishedBytes += reached - std::exchange(counted, reached);
        run->report(static_cast<float>(run->finishedBytes), static_cast<float>(run->totalBytes));
    };
}

RemoteBundle Remote(const std::string& name, const Hash128& hash) {
    const BundleData* data = Bundles::Table().Find(name);
    return {name, Helper::GetDataPath(name), hash, data ? data->bundleSize : 0};
}

Task Fetch(std::shared_ptr<UpgradeRun> run, BundleData data) {
    const bool arrived =
        co_await Bundles::UpgradeBundle(data.bundleName, data.bundleHash128(), CountTowards(run, SizeOf(data)));
    --run->running;
    run->failuresInARow = arrived ? 0 : run->failuresInARow + 1;
    if (arrived) run->NoteData();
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
        if (run->ShouldStop()) {
            BundleRequest::SkipDownload(Remote(data.bundleName, data.bundleHash128()));
            ++givenUp;
            continue;
        }
        ++run->running;
        Qelt::CoroutineMgr::StartCoroutine(Fetch(run, data));
        while (run->running >= kDownloadsAtOnce) co_await Wait::EndOfFrame();
    }
    if (givenUp > 0) {
        Qelt::D::Error("UpgradeBundles: the server stopped responding; skipping the remaining {0} downloads", givenUp);
    }
    while (run->running > 0) co_await Wait::EndOfFrame();
}

TaskOf<bool> Bundles::UpgradeBundle(std::string bundleName, Hash128 bundleHash, BundleProgress handle) {
    const auto request = BundleRequest::Download(Remote(bundleName, bundleHash));
    // `Guard` catches exceptions of `handle`. An uncaught exception would end this task early, and `UpgradeBundles`
    // would wait forever.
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
