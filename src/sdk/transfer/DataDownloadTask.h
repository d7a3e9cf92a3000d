#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "sdk/transfer/TransferTask.h"

namespace Qelt {

/// Downloads a file into memory.
class DataDownloadTask final : public TransferTask {
public:
    using Listener = Callback<DataDownloadTask&>;

    /// Must be an HTTP or HTTPS URL. Otherwise, the download fails.
    std::string FileURL;

    /// Discards earlier results and starts the download. If `FileURL` or the listener is empty, only logs that.
    void Download(Listener listener);

    /// From 0 to 1. Stays 0 until the end if the server does not send the size.
    float DownloadProgress() const { return outcome_.progress; }
    int64_t DownloadedBytes() const { return outcome_.bytes; }
    /// Estimated from the progress and the downloaded bytes; 0 without progress.
    int64_t ContentLength() const;
    bool DownloadCompleted() const { return outcome_.completed; }
    bool DownloadSucceeded() const { return DownloadedData() && !DataMIME().empty(); }

    /// Empty unless a complete answer with status 200 was received.
    const std::optional<Bytes>& DownloadedData() const { return outcome_.data; }
    /// The complete "Content-Disposition" header. It comes from the server: do not use it as a path.
    const std::string& FileName() const { return outcome_.fileName; }
    const std::string& DataMIME() const { return outcome_.mime; }

private:
    struct Outcome {
        float progress = 0;
        int64_t bytes = 0;
        bool completed = false;
        std::optional<Bytes> data;
        std::string fileName;
        std::string mime;
    };

    bool UpdateProgress(const WebRequest& request) override;
    void Complete(WebAnswer& answer) override;
    void CallListener() override { listener_(*this); }

    Listener listener_;
    Outcome outcome_;
};

}  // namespace Qelt
