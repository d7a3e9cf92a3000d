/*
 * Opens and closes the chat's threads and lets them hand work to the main thread. An action given
 * to `RunInMainThread` waits in a queue until `Update` runs it on the thread that calls it, so
 * `Update` belongs on the main thread.
 */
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

Immortal<ChatThreads> gChatThreads;

}  // namespace

// Must be called on the main thread before anything else here, because the state takes the thread
// that creates it as the main one.
void ThreadMgr::Init() { *gChatThreads; }

void ThreadMgr::Update() {
    gChatThreads->mThreadMap.RemoveEnded();
    while (gChatThreads->mMainFunList.RunNext()) continue;
}

bool ThreadMgr::IsMainThread() { return std::this_thread::get_id() == gChatThreads->mMainThreadId; }

void ThreadMgr::RunInMainThread(std::function<void()> action) { gChatThreads->mMainFunList.Add(std::move(action)); }

int ThreadMgr::OpenThread(std::function<void()> threadFun, bool /*isBackground*/) {
    return gChatThreads->mThreadMap.Open(std::move(threadFun));
}

void ThreadMgr::CloseThread(int threadId) { gChatThreads->mThreadMap.Close(threadId); }

void ThreadMgr::CloseThreadAll() { gChatThreads->mThreadMap.CloseAll(); }

}  // namespace Qelt::Chat::Utils
