#pragma once

#include <functional>

namespace Qelt::Chat::Utils {

/// The chat's own bridge from other threads to the host's, which is the one that used it first.
class ThreadMgr {
public:
    static void Init();
    /// Forgets threads that have ended and runs the queued actions, with those that they queue. Other threads may go
    /// on queueing meanwhile. An action that throws ends the call and leaves the rest for the next one.
    static void Update();
    static bool IsMainThread();
    /// From any thread.
    static void RunInMainThread(std::function<void()> action);

    /// Gives the thread's id, or 0, as `ThreadTable::Open` does.
    static int OpenThread(std::function<void()> threadFun, bool isBackground = true);
    /// Asks the thread to end, as `ThreadTable::Close` does.
    static void CloseThread(int threadId);
    static void CloseThreadAll();
};

}  // namespace Qelt::Chat::Utils
