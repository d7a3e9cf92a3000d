#pragma once

#include <functional>

namespace Qelt::Chat::Utils {

/// Runs actions of other threads on the main thread. Call `Init` on the main thread before any other function.
class ThreadMgr {
public:
    static void Init();
    /// Runs the queued actions, including those added during the call, and removes finished threads. If an action
    /// throws, `Update` throws too, and the next call runs the remaining actions.
    static void Update();
    static bool IsMainThread();
    /// Any thread may call this. `Update` runs the action.
    static void RunInMainThread(std::function<void()> action);

    /// Returns the thread's id, or 0 if the thread could not be started.
    static int OpenThread(std::function<void()> threadFun, bool isBackground = true);
    /// Requests the thread to finish: `ThreadTable::IsAbortRequested` then returns true on that thread.
    static void CloseThread(int threadId);
    static void CloseThreadAll();
};

}  // namespace Qelt::Chat::Utils
