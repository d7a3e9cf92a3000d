#include "chat/utils/ThreadMgr.h"

#include <thread>

#include "base/ActionQueue.h"
#include "base/Immortal.h"
#include "core/tasks/ThreadTable.h"

namespace Qelt::Chat::Utils {
namespace {

struct ChatThreads {
    const std::thread::id mMainThreadId = std::this_thread::get_id();
    ThreadTable mThreadMap;
    ActionQueue mMainFunList;
};

Immortal<ChatThreads> Threads;

}  // namespace

void ThreadMgr::Init() { Threads(); }

void ThreadMgr::Update() {
    Threads().mThreadMap.ForgetEnded();
    while (Threads().mMainFunList.RunNext()) continue;
}

bool ThreadMgr::IsMainThread() { return std::this_thread::get_id() == Threads().mMainThreadId; }

void ThreadMgr::RunInMainThread(std::function<void()> action) { Threads().mMainFunList.Add(std::move(action)); }

int ThreadMgr::OpenThread(std::function<void()> threadFun, bool /*isBackground*/) {
    return Threads().mThreadMap.Open(std::move(threadFun));
}

void ThreadMgr::CloseThread(int threadId) { Threads().mThreadMap.Close(threadId); }

void ThreadMgr::CloseThreadAll() { Threads().mThreadMap.CloseAll(); }

}  // namespace Qelt::Chat::Utils
