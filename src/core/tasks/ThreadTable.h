#pragma once

#include <functional>
#include <map>
#include <memory>

namespace Qelt {

/// Threads for blocking work, by id. They do not keep the process alive.
class ThreadTable {
public:
    /// Returns the thread's id; 0 if it could not be started. Logs exceptions of `threadFun`.
    int Open(std::function<void()> threadFun);
    /// Sets the thread's `IsAbortRequested` and removes it from the table.
    void Close(int threadId);
    void CloseAll();
    void ForgetEnded();

    static bool IsAbortRequested();

private:
    struct Flags;
    static thread_local const Flags* ownFlags_;

    std::map<int, std::shared_ptr<Flags>> threads_;
    int lastThreadId_ = 0;
};

}  // namespace Qelt
