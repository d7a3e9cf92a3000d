#pragma once

#include <deque>
#include <functional>
#include <mutex>

/// Hands actions from any thread to the one that drains the queue, in order. Actions run outside the lock, so they may
/// queue more (which join the same drain) or wait for a thread that does.
class ActionQueue {
public:
    void Add(std::function<void()> action);

    /// Runs the oldest action; false when there was none. What it throws reaches the caller.
    bool RunNext();
    /// Runs actions until none is left. One that throws is logged and the rest still run.
    void Drain();

    size_t Size() const;

private:
    mutable std::mutex mutex_;
    std::deque<std::function<void()>> actions_;
};
