/*
 * Implements a queue of actions guarded by one mutex. `Add` wakes a waiting thread, and `RunNext`
 * takes actions from the front.
 */
#include "base/ActionQueue.h"

#include "base/Guard.h"

void ActionQueue::Add(std::function<void()> action) {
    // Calling an empty `std::function` would throw later, on the running thread.
    if (!action) return;
    const std::lock_guard lock(mutex_);
    actions_.push_back(std::move(action));
    added_.notify_one();
}

bool ActionQueue::RunNext() {
    std::unique_lock lock(mutex_);
    if (actions_.empty()) return false;
    // The action is moved out before unlocking, because other threads may change the deque while
    // it runs.
    const auto action = std::move(actions_.front());
    actions_.pop_front();
    lock.unlock();
    action();
    return true;
}

void ActionQueue::Drain() {
    // If an action throws, `more` stays true, so the loop goes on with the next one.
    for (bool more = true; more;) Guard([&] { more = RunNext(); });
}

void ActionQueue::Wait() {
    std::unique_lock lock(mutex_);
    // The condition covers spurious wake-ups and actions that were added before the wait began.
    added_.wait(lock, [this] { return !actions_.empty(); });
}

void ActionQueue::WaitFor(std::chrono::milliseconds limit) {
    std::unique_lock lock(mutex_);
    added_.wait_for(lock, limit, [this] { return !actions_.empty(); });
}

size_t ActionQueue::Size() const {
    const std::lock_guard lock(mutex_);
    return actions_.size();
}
