#pragma once

#include <functional>

namespace Qelt {

/// Starts threads for blocking work, and runs actions from other threads on the main thread.
class ThreadMgr {
public:
    static void Init();
    /// Called once a frame. Removes threads that have finished and runs the queued actions, including those queued
    /// during the call. If an action throws, the exception is passed to the caller, and the remaining actions run at
    /// the next call.
    static void FixedUpdate();
    static bool IsMainThread();

    /// Returns the thread's id; 0 if the thread could not be started. Logs exceptions of `threadFun`. A running thread
    /// does not keep the process alive, even if `isBackground` is false.
    static int OpenThread(std::function<void()> threadFun, bool isBackground = true);
    /// Requests the thread to finish: `IsAbortRequested` then returns true on that thread. The thread must call
    /// `IsAbortRequested` itself.
    static void CloseThread(int threadId);
    static void CloseThreadAll();
    static bool IsAbortRequested();

    /// Runs `fun` on the main thread at the next `FixedUpdate`. Thread-safe.
    static void RunInMainThread(std::function<void()> fun);
};

}  // namespace Qelt
