#pragma once

#include <memory>

#include "engine/tasks/Task.h"
#include "engine/web/WebMessages.h"

class WebRequest;

namespace Qelt {

/// The common base of uploads and downloads. Calls the listener after each change of the progress, and twice at the
/// end: with the final progress, then with the result. Must be owned by a `shared_ptr`. A running task keeps itself
/// alive.
class TransferTask : public std::enable_shared_from_this<TransferTask> {
public:
    virtual ~TransferTask() = default;

protected:
    /// Sends the request. If another request is running, cancels it without calling the listener.
    void Start(WebQuery query);

private:
    /// Stores the progress. Returns true if it has changed.
    virtual bool UpdateProgress(const WebRequest& request) = 0;
    virtual void Complete(WebAnswer& answer) = 0;
    virtual void CallListener() = 0;

    static Task Watch(std::shared_ptr<TransferTask> task, std::shared_ptr<WebRequest> request);

    /// Null if no request is running.
    std::shared_ptr<WebRequest> request_;
};

}  // namespace Qelt
