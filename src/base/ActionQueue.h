#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>

/// Passes actions from any thread to the thread that runs them, in order. An action may queue further actions, which
/// run in the same `Drain`. The queue is not locked while an action runs, so the action may wait for a thread that
/// calls `Add`.
class ActionQueue {
public:
    void Add(std::function<void()> action);

    /// Runs the oldest action. Returns false if there is none. Throws the action's exceptions.
    bool RunNext();
    /// Runs actions until the queue is empty. Logs their exceptions.
    void Drain();

    /// Blocks while the queue is empty.
    void Wait();
    /// Blocks while the queue is empty, at most for `limit`.
    void WaitFor(std::chrono::milliseconds limit);

    size_t Size() const;

private:
    mutable std::mutex mutex_;
    std::condition_variable added_;
    std::deque<std::function<void()>> actions_;
};
