/*
 * Provides the shared manager and creates upload tasks from its current address and token; later
 * changes to these fields do not reach existing tasks.
 */
#include "sdk/transfer/DataTransferManager.h"

#include "base/Immortal.h"
#include "core/log/D.h"

namespace Qelt {

DataTransferManager& DataTransferManager::SharedManager() {
    static Immortal<DataTransferManager> instance;
    return *instance;
}

std::shared_ptr<DataUploadTask> DataTransferManager::CreateUploadTask() const {
    if (UploadAddress.empty() || AccessToken.empty()) {
        // If both are empty, only the address is reported.
        D::Log(UploadAddress.empty() ? "upload address is empty" : "access token is empty");
        return nullptr;
    }
    return std::make_shared<DataUploadTask>(UploadAddress, AccessToken);
}

}  // namespace Qelt
