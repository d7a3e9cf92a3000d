#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "sdk/transfer/TransferTask.h"

namespace Qelt {

/// Fetches a file into memory.
class DataDownloadTask final : public TransferTask {
public:
    using Listener = Callback<DataDownloadTask&>;

    /// Any but an HTTP or HTTPS address fails.
    std::string FileURL;

    /// Forgets earlier results and returns at once. Without `FileURL` or a listener it only logs that.
    void Download(Listener listener);

    /// 0 to 1; it stays 0 until the end if the server names no size.
    float DownloadProgress() const { return outcome_.progress; }
    int64_t DownloadedBytes() const { return outcome_.bytes; }
    /// Estimated from progress and downloaded bytes; 0 without progress.
    int64_t ContentLength() const;
    bool DownloadCompleted() const { return outcome_.completed; }
    bool DownloadSucceeded() const { return DownloadedData() && !DataMIME().empty(); }

    /// Nothing unless a whole answer with status 200 has come.
    const std::optional<Bytes>& DownloadedData() const { return outcome_.data; }
    /// The whole "Content-Disposition" header: the server's text, and no path to trust.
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

    bool TakeProgress(const WebRequest& request) override;
    void Complete(WebAnswer& answer) override;
    void CallListener() override { listener_(*this); }

    Listener listener_;
    Outcome outcome_;
};

}  // namespace Qelt
