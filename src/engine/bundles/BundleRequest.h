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

    /// Like `Download`, but opens an older version if the download fails: a cached version, else `shippedFile`. The
    /// first request for a download waits for the server. Later requests in the same run open the older version
    /// immediately, and download only if there is none.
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
