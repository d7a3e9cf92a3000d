/*
 * Starts detached threads and asks them to end through flags that the table and the thread share.
 * The thread finds its own flags through a `thread_local` pointer, and `RemoveEnded` drops the
 * entries whose work is over.
 */
#include "core/tasks/ThreadTable.h"

#include <atomic>
#include <thread>

#include "base/Guard.h"
#include "base/Stack.h"
#include "core/log/D.h"

namespace Qelt {

struct ThreadTable::Flags {
    std::atomic<bool> ended = false;
    std::atomic<bool> abortRequested = false;
};

thread_local const ThreadTable::Flags* ThreadTable::ownFlags_ = nullptr;

int ThreadTable::Open(std::function<void()> threadFun) {
    const auto flags = std::make_shared<Flags>();
    try {
        std::thread([flags, threadFun] {
            ownFlags_ = flags.get();
            Guard(threadFun);
            flags->ended = true;
        }).detach();
    } catch (const std::system_error& error) {
        D::Warning("线程创建失败，error = {0}, fun = {1}", error.what(), FullTypeName(threadFun.target_type()));
        return 0;
    }
    // Ids start at 1, which leaves 0 for a failed start.
    threads_.emplace(++lastThreadId_, flags);
    return lastThreadId_;
}

void ThreadTable::Close(int threadId) {
    // The entry goes at once, but the `shared_ptr` captured by the thread keeps the flags alive.
    // An unknown id is ignored.
    if (const auto thread = threads_.extract(threadId)) thread.mapped()->abortRequested = true;
}

void ThreadTable::CloseAll() {
    while (!threads_.empty()) Close(threads_.begin()->first);
}

void ThreadTable::RemoveEnded() {
    std::erase_if(threads_, [](const auto& thread) { return thread.second->ended.load(); });
}

// False on threads that `Open` did not start, since their pointer is null.
bool ThreadTable::IsAbortRequested() { return ownFlags_ && ownFlags_->abortRequested; }

}  // namespace Qelt
