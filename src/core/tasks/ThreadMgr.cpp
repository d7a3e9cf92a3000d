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

ThreadState& State() { return Immortal<ThreadState>(); }

thread_local const ThreadFlags* ownFlags = nullptr;

}  // namespace

void ThreadMgr::Init() { State(); }

void ThreadMgr::FixedUpdate() {
    std::erase_if(State().threads, [](const auto& thread) { return thread.second->ended.load(); });
    while (State().forMainThread.RunNext()) continue;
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
    State().threads.emplace(++State().lastThreadId, flags);
    return State().lastThreadId;
}

void ThreadMgr::CloseThread(int threadId) {
    if (const auto thread = State().threads.extract(threadId)) thread.mapped()->abortRequested = true;
}

void ThreadMgr::CloseThreadAll() {
    while (!State().threads.empty()) CloseThread(State().threads.begin()->first);
}

bool ThreadMgr::IsAbortRequested() { return ownFlags && ownFlags->abortRequested; }

void ThreadMgr::RunInMainThread(std::function<void()> fun) { State().forMainThread.Add(std::move(fun)); }

}  // namespace Qelt
