#pragma once

#include <memory>

#include "engine/tasks/Task.h"
#include "engine/web/WebMessages.h"

class WebRequest;

namespace Qelt {

/// What an upload and a download share: one request, watched frame by frame. The listener hears of each change of its
/// progress, and twice of its end: with the final progress, and then with the outcome.
///
/// A task is held by `shared_ptr`, and keeps itself alive while it runs.
class TransferTask : public std::enable_shared_from_this<TransferTask> {
public:
    virtual ~TransferTask() = default;

protected:
    /// A request that is still running is given up, and nothing more is heard of it.
    void Start(WebQuery query);

private:
    /// Whether the progress has changed.
    virtual bool TakeProgress(const WebRequest& request) = 0;
    virtual void Complete(WebAnswer& answer) = 0;
    virtual void CallListener() = 0;

    static Task Watch(std::shared_ptr<TransferTask> task, std::shared_ptr<WebRequest> request);

    /// Null while none is running.
    std::shared_ptr<WebRequest> request_;
};

}  // namespace Qelt
