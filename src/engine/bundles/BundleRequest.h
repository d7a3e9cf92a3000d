#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"
#include "engine/tasks/Operation.h"
#include "engine/web/WebTransfer.h"

/// A version of a bundle and its URL.
struct RemoteBundle {
    std::string name;
    std::string url;
    Hash128 hash;
    /// In bytes, for `Progress`; 0 if unknown.
    int64_t size = 0;
    /// The download fails if no data arrives for this time.
    float stallSeconds = 15;
};

/// A request for a bundle file. It is done immediately if the file is on this device; a download takes several frames.
class BundleRequest final : public Operation {
public:
    static std::shared_ptr<BundleRequest> OpenFile(const std::string& file);

    /// Opens the cached file, or downloads it, checks its hash and caches it.
    static std::shared_ptr<BundleRequest> Download(const RemoteBundle& bundle);

    /// Like `Download`, but uses an older version if the download fails: a cached one or, if there is none,
    /// `shippedFile`. If the same download was already requested in this run, uses the older version immediately, if
    /// there is one. The game therefore waits only once for a server that does not respond.
    static std::shared_ptr<BundleRequest> DownloadOrUseOlder(const RemoteBundle& bundle, std::string shippedFile);

    /// Makes later calls of `DownloadOrUseOlder` use an older version immediately, if there is one.
    static void SkipDownload(const RemoteBundle& bundle);

    float Progress() const override { return IsDone() ? 1 : transfer_.download.load(); }

    /// Throws unless the request has succeeded.
    const BundleFile& File() const;

private:
    BundleRequest() = default;
    static std::shared_ptr<BundleRequest> Answered(Result<BundleFile> file);
    static std::shared_ptr<BundleRequest> Start(const RemoteBundle& bundle, std::optional<std::string> shippedFile);
    Result<BundleFile> Fetch(const RemoteBundle& bundle);

    TransferProgress transfer_;
    std::optional<BundleFile> file_;
};
