#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"
#include "engine/tasks/Operation.h"
#include "engine/web/WebTransfer.h"

struct RemoteBundle {
    std::string name;
    std::string url;
    Hash128 hash;
    /// In bytes; 0 if unknown. Used only for `Progress`.
    int64_t size = 0;
    /// The download fails if no data arrives for this time.
    float stallSeconds = 15;
};

/// Opens a bundle file, after a download if necessary. Without a download, the request is already done when it is
/// returned.
class BundleRequest final : public Operation {
public:
    static std::shared_ptr<BundleRequest> OpenFile(const std::string& file);

    /// Opens the cached file. If there is none, downloads the file, checks its hash and caches it.
    static std::shared_ptr<BundleRequest> Download(const RemoteBundle& bundle);

    /// Opens the first available file in this order: the cached file, a download, and then the newer of a cached older
    /// version and `shippedFile`. Only the first request for a version in this run uses this order. Later requests try
    /// the download last.
    static std::shared_ptr<BundleRequest> DownloadOrUseOlder(const RemoteBundle& bundle, std::string shippedFile);

    /// Makes later calls of `DownloadOrUseOlder` for this version skip the download if there is an older version.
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
