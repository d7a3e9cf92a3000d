#pragma once

#include <functional>
#include <map>
#include <memory>

namespace Qelt {

/// Threads for blocking work, by id. They do not keep the process alive.
class ThreadTable {
public:
    /// Returns the thread's id; 0 if the thread could not be started. Logs exceptions of `threadFun`.
    int Open(std::function<void()> threadFun);
    /// Requests the thread to finish: `IsAbortRequested` then returns true on that thread.
    void Close(int threadId);
    void CloseAll();
    void RemoveEnded();

    static bool IsAbortRequested();

private:
    struct Flags;
    static thread_local const Flags* ownFlags_;

    std::map<int, std::shared_ptr<Flags>> threads_;
    int lastThreadId_ = 0;
};

}  // namespace Qelt
