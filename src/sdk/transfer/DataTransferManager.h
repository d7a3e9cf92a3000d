#pragma once

#include "sdk/transfer/DataDownloadTask.h"
#include "sdk/transfer/DataUploadTask.h"

namespace Qelt {

/// Makes the tasks that move files to and from the file service. Main thread only.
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

    /// The task keeps `UploadAddress` and `AccessToken` as they are. Null, with a log line, while one of them is empty.
    std::shared_ptr<DataUploadTask> CreateUploadTask() const;
    std::shared_ptr<DataDownloadTask> CreateDownloadTask() const { return std::make_shared<DataDownloadTask>(); }
};

}  // namespace Qelt
