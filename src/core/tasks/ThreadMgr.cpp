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

Immortal<ThreadState> Threads;

}  // namespace

void ThreadMgr::Init() { Threads(); }

void ThreadMgr::FixedUpdate() {
    Threads().threads.ForgetEnded();
    while (Threads().forMainThread.RunNext()) continue;
}

bool ThreadMgr::IsMainThread() { return OnMainThread(); }

int ThreadMgr::OpenThread(std::function<void()> threadFun, bool /*isBackground*/) {
    return Threads().threads.Open(std::move(threadFun));
}

void ThreadMgr::CloseThread(int threadId) { Threads().threads.Close(threadId); }

void ThreadMgr::CloseThreadAll() { Threads().threads.CloseAll(); }

bool ThreadMgr::IsAbortRequested() { return ThreadTable::IsAbortRequested(); }

void ThreadMgr::RunInMainThread(std::function<void()> fun) { Threads().forMainThread.Add(std::move(fun)); }

}  // namespace Qelt
