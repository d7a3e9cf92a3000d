#include "core/tasks/ThreadMgr.h"

#include <atomic>
#include <map>
#include <memory>
#include <thread>

#include "base/ActionQueue.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Stack.h"
#include "core/log/D.h"

namespace Qelt {
namespace {

struct ThreadFlags {
    std::atomic<bool> ended = false;
    std::atomic<bool> abortRequested = false;
};

struct ThreadState {
    std::map<int, std::shared_ptr<ThreadFlags>> threads;
    int lastThreadId = 0;
    ActionQueue forMainThread;
};

ThreadState& Threads() { return Immortal<ThreadState>(); }

thread_local const ThreadFlags* ownFlags = nullptr;

}  // namespace

void ThreadMgr::Init() { Threads(); }

void ThreadMgr::FixedUpdate() {
    std::erase_if(Threads().threads, [](const auto& thread) { return thread.second->ended.load(); });
    while (Threads().forMainThread.RunNext()) continue;
}

bool ThreadMgr::IsMainThread() { return OnMainThread(); }

int ThreadMgr::OpenThread(std::function<void()> threadFun, bool /*isBackground*/) {
    const auto flags = std::make_shared<ThreadFlags>();
    try {
        std::thread([flags, threadFun] {
            ownFlags = flags.get();
            Guard(threadFun);
            flags->ended = true;
        }).detach();
    } catch (const std::system_error& error) {
        D::Warning("线程创建失败，error = {0}, fun = {1}", error.what(), FullTypeName(threadFun.target_type()));
        return 0;
    }
    Threads().threads.emplace(++Threads().lastThreadId, flags);
    return Threads().lastThreadId;
}

void ThreadMgr::CloseThread(int threadId) {
    if (const auto thread = Threads().threads.extract(threadId)) thread.mapped()->abortRequested = true;
}

void ThreadMgr::CloseThreadAll() {
    while (!Threads().threads.empty()) CloseThread(Threads().threads.begin()->first);
}

bool ThreadMgr::IsAbortRequested() { return ownFlags && ownFlags->abortRequested; }

void ThreadMgr::RunInMainThread(std::function<void()> fun) { Threads().forMainThread.Add(std::move(fun)); }

}  // namespace Qelt
