/*
 * Delivers bundles from a file, the cache or the network as requests, some of which are done at
 * once. Start answers from the cache or, on later tries, from an older version; otherwise a worker
 * runs Fetch, which downloads, checks, caches and opens the bundle. If Fetch fails and a shipped
 * file was named, the worker falls back to an older version. Downloads share gDownloads, which
 * remembers the versions already tried and lets large downloads through one at a time.
 */
#include "engine/bundles/BundleRequest.h"

#include <mutex>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/bundles/BundleCache.h"
#include "engine/tasks/Workers.h"

namespace {

/// In bytes. Downloads are kept in memory while their hash is checked, so only one download at a time may be larger
/// than this.
constexpr size_t kLargeSize = 48 << 20;

// Worker jobs use only the mutex. The set has no lock of its own, so the functions that start or
// skip downloads must not run at the same time.
struct Downloads {
    /// Name and hash of each version whose download was started or skipped in this run.
    std::set<std::string> requested;
    std::mutex largeDownload;
};
Immortal<Downloads> gDownloads;

// Contains the hash, so a new version of a known bundle counts as a first try again.
std::string KeyOf(const RemoteBundle& bundle) { return Strings::ToLower(bundle.name) + "/" + bundle.hash.ToString(); }

/// Opens the newer of a cached older version and the shipped version of the bundle. Fails with `reason` if there is
/// none.
Result<BundleFile> OpenOlderVersion(const std::string& name, const std::string& shippedFile,
                                    const std::string& reason) {
    // With an error code, a missing shipped file does not throw but yields the earliest possible
    // time.
    std::error_code missing;
    Result<BundleFile> older =
        BundleCache::OpenAnyVersion(name, std::filesystem::last_write_time(shippedFile, missing));
    if (!older) older = BundleFile::Open(shippedFile);
    // Reached only if the shipped file cannot be opened either. The age of the cached version no
    // longer matters then.
    if (!older) older = BundleCache::OpenAnyVersion(name);
    if (!older) return Failure{reason};
    Log::Warning(Format("Using the previous version of the bundle {0}: {1}", name, reason));
    return older;
}

}  // namespace

std::shared_ptr<BundleRequest> BundleRequest::OpenFile(const std::string& file) {
    return Answered(BundleFile::Open(file));
}

std::shared_ptr<BundleRequest> BundleRequest::Download(const RemoteBundle& bundle) {
    return Start(bundle, std::nullopt);
}

std::shared_ptr<BundleRequest> BundleRequest::DownloadOrUseOlder(const RemoteBundle& bundle, std::string shippedFile) {
    return Start(bundle, std::move(shippedFile));
}

// Start then finds the key in the set and treats the next request as a later try. If no older
// version can be opened, it still downloads.
void BundleRequest::SkipDownload(const RemoteBundle& bundle) { gDownloads->requested.insert(KeyOf(bundle)); }

const BundleFile& BundleRequest::File() const {
    // IsDone is tested first because the worker may still be writing file_ until the request is
    // done.
    if (!IsDone() || !file_) throw std::logic_error("the request has no bundle");
    return *file_;
}

std::shared_ptr<BundleRequest> BundleRequest::Answered(Result<BundleFile> file) {
    // The constructor is private, so make_shared cannot call it.
    const std::shared_ptr<BundleRequest> request(new BundleRequest);
    if (file) request->file_ = std::move(*file);
    request->MarkDone(file.Error());
    return request;
}

std::shared_ptr<BundleRequest> BundleRequest::Start(const RemoteBundle& bundle,
                                                    std::optional<std::string> shippedFile) {
    if (const Status allowed = BundleCache::CheckName(bundle.name); !allowed) return Answered(Failure{allowed.Error()});
    if (Result<BundleFile> cached = BundleCache::Open(bundle.name, bundle.hash)) return Answered(std::move(cached));
    // Reached only if the version is not cached. Calls of Download insert the key too, so a
    // DownloadOrUseOlder after them is already a later try.
    const bool isFirstTry = gDownloads->requested.insert(KeyOf(bundle)).second;
    if (!isFirstTry && shippedFile) {
        Result<BundleFile> older = OpenOlderVersion(bundle.name, *shippedFile, "the new one has not arrived");
        if (older) return Answered(std::move(older));
    }

    const std::shared_ptr<BundleRequest> request(new BundleRequest);
    // The job holds its own copies and a reference to the request, so the caller may drop
    // everything while the download runs.
    Workers::Run([request, bundle, shippedFile] {
        // This error is reported if the guarded step ends without assigning a result.
        Result<BundleFile> file = Failure{"the download was interrupted"};
        Guard([&] {
            file = request->Fetch(bundle);
            if (!file && shippedFile) file = OpenOlderVersion(bundle.name, *shippedFile, file.Error());
        });
        // Must precede EndWork, because File reads file_ as soon as the request is done.
        if (file) request->file_ = std::move(*file);
        request->EndWork(file.Error());
    });
    return request;
}

Result<BundleFile> BundleRequest::Fetch(const RemoteBundle& bundle) {
    WebQuery query{.url = bundle.url, .stallSeconds = bundle.stallSeconds, .expectedSize = bundle.size};
    // The first try uses the small limit; the query's own limit is kept for a second one. A bundle
    // of 20 MiB arrives in the first try, alongside others. One of 60 MiB is stopped as too large,
    // waits for its turn and is downloaded again.
    const size_t largest = std::exchange(query.maxAnswerSize, kLargeSize);
    WebAnswer answer = WebTransfer::Perform(query, transfer_);
    // Declared outside the block below so that the turn lasts until Fetch returns, while the large
    // body is in memory.
    std::unique_lock turn(gDownloads->largeDownload, std::defer_lock);
    if (answer.isTooLarge) {
        turn.lock();
        query.maxAnswerSize = largest;
        answer = WebTransfer::Perform(query, transfer_);
    }
    if (!answer.Error().empty()) return Failure{answer.Error()};
    if (Hash128::Of(answer.body) != bundle.hash) return Failure{"the download does not have the bundle's hash"};

    Result<BundleFile> file = BundleFile::FromBytes(SharedBytes::Own(std::move(answer.body)));
    if (!file) return file;
    // A failed store is only logged, since the bundle in memory is usable without the cache.
    if (const Status stored = BundleCache::Store(bundle.name, bundle.hash, file->AllBytes()); !stored) {
        Log::Error(Format("The bundle {0} cannot be cached: {1}", bundle.name, stored.Error()));
    } else if (turn) {
        // Replaces the download by the memory-mapped file in the cache, which frees memory for the next large download.
        if (Result<BundleFile> cached = BundleCache::Open(bundle.name, bundle.hash)) file = std::move(cached);
    }
    return file;
}
