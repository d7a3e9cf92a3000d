#pragma once

#include "sdk/transfer/DataDownloadTask.h"
#include "sdk/transfer/DataUploadTask.h"

namespace Qelt {

/// Creates tasks that upload files to the file service, and tasks that download files from any web address. Main thread
/// only.
///
///     const auto task = DataTransferManager::SharedManager().CreateDownloadTask();
///     task->FileURL = url;
///     task->Download([](DataDownloadTask& task) {
///         if (task.DownloadSucceeded()) Use(*task.DownloadedData());
///     });
class DataTransferManager {
public:
    static DataTransferManager& SharedManager();

    std::string UploadAddress;
    std::string AccessToken;

    /// The task copies `UploadAddress` and `AccessToken`. If one of them is empty, logs that and returns null.
    std::shared_ptr<DataUploadTask> CreateUploadTask() const;
    std::shared_ptr<DataDownloadTask> CreateDownloadTask() const { return std::make_shared<DataDownloadTask>(); }
};

}  // namespace Qelt
