#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"
#include "engine/tasks/Operation.h"
#include "engine/web/WebTransfer.h"

/// One version of a bundle, and where to get it.
struct RemoteBundle {
    std::string name;
    std::string url;
    Hash128 hash;
    /// The request fails when no byte has come for this long.
    float stallSeconds = 15;
};

/// A bundle file on its way. What is on this device already is there as soon as the request is made, since opening
/// reads no more than an index: only a download takes frames.
class BundleRequest final : public Operation {
public:
    static std::shared_ptr<BundleRequest> OpenFile(const std::string& file);

    /// From the cache, or else downloaded, checked against its hash and cached.
    static std::shared_ptr<BundleRequest> Download(const RemoteBundle& bundle);

    /// Like `Download`, but an older version stands in when the download fails: the cached one, else `shippedFile`. It
    /// does so at once when this version's download has been begun before, so that a dead server is waited for only
    /// once.
    static std::shared_ptr<BundleRequest> DownloadOrStandIn(const RemoteBundle& bundle, std::string shippedFile);

    /// Has `DownloadOrStandIn` take this version's download for one that has been begun.
    static void GiveUp(const RemoteBundle& bundle);

    float Progress() const override { return IsDone() ? 1 : transfer_.download.load(); }

    /// Throws unless the request is done without an error.
    const BundleFile& File() const;

private:
    BundleRequest() = default;
    static std::shared_ptr<BundleRequest> Answered(Result<BundleFile> file);
    static std::shared_ptr<BundleRequest> Start(const RemoteBundle& bundle, std::optional<std::string> shippedFile);
    Result<BundleFile> Fetch(const RemoteBundle& bundle);

    TransferProgress transfer_;
    std::optional<BundleFile> file_;
};
