#pragma once

#include <thread>

#include "base/ActionQueue.h"

/// A thread that runs the actions of other threads in order. The destructor waits until all actions have run.
class ActionThread {
public:
    ~ActionThread();

    /// Returns immediately. Exceptions of the action are logged.
    void Add(std::function<void()> action) { actions_.Add(std::move(action)); }
    /// Waits until all earlier actions have run. Must not be called from an action.
    void Flush();

private:
    void Run();

    ActionQueue actions_;
    bool isStopped_ = false;
    std::jthread thread_{[this] { Run(); }};  // The last member, because the thread uses the others.
};
