#pragma once

#include <condition_variable>
#include <thread>

#include "base/ActionQueue.h"

/// A thread that runs the actions of other threads in order. The destructor waits for all of them.
class ActionThread {
public:
    ActionThread();
    ~ActionThread() { Flush(); }

    /// Returns immediately. Exceptions of the action are logged.
    void Add(std::function<void()> action);
    /// Waits until all earlier actions have run. Must not be called from an action.
    void Flush();

private:
    void RunUntilStopped(std::stop_token stop);

    ActionQueue actions_;
    std::mutex mutex_;
    std::condition_variable_any added_;
    std::jthread thread_;
};
