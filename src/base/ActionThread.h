#pragma once

#include <condition_variable>
#include <thread>

#include "base/ActionQueue.h"

/// A thread that runs the actions of any other, one after the other and in order. It finishes them before it ends.
class ActionThread {
public:
    ActionThread();
    ~ActionThread() { Flush(); }

    /// Returns at once. What the action throws is logged.
    void Add(std::function<void()> action);
    /// Waits for all that was added before. Not from an action.
    void Flush();

private:
    void RunUntilStopped(std::stop_token stop);

    ActionQueue actions_;
    std::mutex mutex_;
    std::condition_variable_any added_;
    std::jthread thread_;
};
