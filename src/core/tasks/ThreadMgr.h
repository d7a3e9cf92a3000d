#pragma once

#include <functional>

namespace Qelt {

/// The bridge to other threads: starts threads for blocking work, and takes actions from them for the main thread.
class ThreadMgr {
public:
    static void Init();
    /// Once a frame: forgets threads that have ended and runs the queued actions, with those that they queue. An action
    /// that throws ends the call and leaves the rest for the next one.
    static void FixedUpdate();
    static bool IsMainThread();

    /// Gives the thread's id, or 0 if it could not be started. What its body throws is logged. No thread keeps the
    /// process alive.
    static int OpenThread(std::function<void()> threadFun, bool isBackground = true);
    /// Asks the thread to end, which its body sees in `IsAbortRequested`, and forgets it.
    static void CloseThread(int threadId);
    static void CloseThreadAll();
    static bool IsAbortRequested();

    /// From any thread.
    static void RunInMainThread(std::function<void()> fun);
};

}  // namespace Qelt
