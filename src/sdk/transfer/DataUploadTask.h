#pragma once

#include <optional>
#include <string>

#include "base/Enum.h"
#include "engine/object/Callback.h"
#include "sdk/transfer/TransferTask.h"

namespace Qelt {

DESCRIBED_ENUM(UploadCheckType, NoCheck, WeakCheck, StrongCheck);

/// Uploads a file to the file service and receives its URL.
class DataUploadTask final : public TransferTask {
public:
    using DataCheckType = UploadCheckType;
    using Listener = Callback<DataUploadTask&>;

    DataUploadTask(std::string uploadAddress, std::string accessToken)
        : uploadAddress_(std::move(uploadAddress)), accessToken_(std::move(accessToken)) {}

    std::optional<Bytes> TransferData;
    std::string DataMIME;
    /// The folder in the file service.
    std::string DirPrefix;
    std::string FileName;
    std::string Env;
    DataCheckType CheckType = DataCheckType::NoCheck;

    /// Discards earlier results and starts the upload. If `Env` is empty, or the listener or `TransferData` is missing,
    /// only logs that.
    void Upload(Listener listener);

    /// From 0 to 1.
    float UploadProgress() const { return outcome_.progress; }
    int32_t UploadedBytes() const;
    bool TaskCompleted() const { return outcome_.completed; }
    bool TaskSucceeded() const { return TaskCompleted() && !DownloadURL().empty(); }
    const std::string& DownloadURL() const { return outcome_.downloadURL; }
    /// Always empty: check `TaskSucceeded` and the log.
    std::string ErrorMessage() const { return ""; }

private:
    struct Outcome {
        float progress = 0;
        bool completed = false;
        std::string downloadURL;
    };

    WebQuery Query() const;
    bool UpdateProgress(const WebRequest& request) override;
    void Complete(WebAnswer& answer) override;
    void CallListener() override { listener_(*this); }

    std::string uploadAddress_;
    std::string accessToken_;
    Listener listener_;
    Outcome outcome_;
};

}  // namespace Qelt
