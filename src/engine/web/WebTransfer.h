#pragma once

#include <atomic>
#include <filesystem>

#include "base/Result.h"
#include "engine/web/WebMessages.h"

/// What a running transfer shares with the thread that watches it.
struct TransferProgress {
    std::atomic<float> upload = 0;

    /// Stays 0 until the end if the server names no size.
    std::atomic<float> download = 0;
    std::atomic<int64_t> downloadedBytes = 0;

    /// Set by the watcher; the transfer then soon ends with a network error.
    std::atomic<bool> cancelled = false;
};

/// The blocking work behind a `WebRequest`, on any thread. Certificates and host names are always checked; redirects
/// lead only to web addresses, and never from HTTPS to HTTP.
class WebTransfer {
public:
    static WebAnswer Perform(const WebQuery& query, TransferProgress& progress);

    /// Trusts the certificates of a PEM file beside the system's, in place of those of an earlier call.
    static Status TrustCaFile(const std::filesystem::path& file);
};
