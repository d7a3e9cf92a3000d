#include "sdk/transfer/TransferTask.h"

#include "base/Guard.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace Qelt {

void TransferTask::Start(WebQuery query) {
    // URLs may come from servers and must not address local files. With an empty URL, the request fails, and the
    // listener is called as usual.
    if (!Url::IsWebAddress(query.url)) query.url.clear();
    if (request_) request_->Cancel();
    request_ = WebRequest::Send(std::move(query));
    CoroutineMgr::StartCoroutine(Watch(shared_from_this(), request_));
}

Task TransferTask::Watch(std::shared_ptr<TransferTask> task, std::shared_ptr<WebRequest> request) {
    // A listener may throw or restart the task.
    const auto tell = [&] { Guard([&] { task->CallListener(); }); };
    const auto isCurrent = [&] { return task->request_ == request; };

    for (bool done = false; !done;) {
        co_await Wait::NextFrame();
        if (!isCurrent()) co_return;
        done = request->IsDone();
        if (task->UpdateProgress(*request) || done) tell();
    }
    if (!isCurrent()) co_return;
    task->request_ = nullptr;
    task->Complete(request->Answer());
    tell();
}

}  // namespace Qelt
