/*
 * Puts a static interface over one `ThreadTable` for blocking work and one queue of actions for
 * the main thread. Work started with `OpenThread` can hand its results back through
 * `RunInMainThread`, and `FixedUpdate` runs them.
 */
#include "core/tasks/ThreadMgr.h"

#include "base/ActionQueue.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "core/tasks/ThreadTable.h"

namespace Qelt {
namespace {

struct ThreadState {
    ThreadTable threads;
    ActionQueue forMainThread;
};

Immortal<ThreadState> gThreads;

}  // namespace

void ThreadMgr::Init() { *gThreads; }

void ThreadMgr::FixedUpdate() {
    gThreads->threads.RemoveEnded();
    while (gThreads->forMainThread.RunNext()) continue;
}

bool ThreadMgr::IsMainThread() { return OnMainThread(); }

// The unnamed flag has no effect, as `ThreadTable` detaches each thread it starts.
int ThreadMgr::OpenThread(std::function<void()> threadFun, bool /*isBackground*/) {
    return gThreads->threads.Open(std::move(threadFun));
}

void ThreadMgr::CloseThread(int threadId) { gThreads->threads.Close(threadId); }

void ThreadMgr::CloseThreadAll() { gThreads->threads.CloseAll(); }

// Answers for the calling thread, so it takes no id.
bool ThreadMgr::IsAbortRequested() { return ThreadTable::IsAbortRequested(); }

void ThreadMgr::RunInMainThread(std::function<void()> fun) { gThreads->forMainThread.Add(std::move(fun)); }

}  // namespace Qelt
