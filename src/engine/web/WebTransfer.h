#pragma once

#include <atomic>
#include <filesystem>

#include "base/Result.h"
#include "engine/web/WebMessages.h"

/// The progress of a running transfer, shared with the thread that monitors it.
struct TransferProgress {
    std::atomic<float> upload = 0;

    /// Stays 0 during the transfer if the answer's size is unknown.
    std::atomic<float> download = 0;
    std::atomic<int64_t> downloadedBytes = 0;

    /// Set by the monitoring thread to make the transfer fail soon.
    std::atomic<bool> cancelled = false;
};

/// Performs a `WebQuery` and blocks until the transfer has finished. Thread-safe. Verifies certificates and host names.
/// Follows redirects only to web addresses, and only to HTTPS if the URL of the query is HTTPS.
class WebTransfer {
public:
    static WebAnswer Perform(const WebQuery& query, TransferProgress& progress);

    /// Trusts the certificates of a PEM file in addition to the system's certificates. Replaces the file of an earlier
    /// call.
    static Status TrustCaFile(const std::filesystem::path& file);
};
