#pragma once

#include <functional>
#include <map>
#include <memory>

namespace Qelt {

/// Threads for blocking work, by id. None of them keeps the process alive.
class ThreadTable {
public:
    /// Gives the thread's id, or 0 if it could not be started. What its body throws is logged.
    int Open(std::function<void()> threadFun);
    /// Asks the thread to end, which its body sees in `IsAbortRequested`, and forgets it.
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
