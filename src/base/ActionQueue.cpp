#include "base/ActionQueue.h"

#include "base/Guard.h"

void ActionQueue::Add(std::function<void()> action) {
    if (!action) return;
    const std::lock_guard lock(mutex_);
    actions_.push_back(std::move(action));
}

bool ActionQueue::RunNext() {
    std::unique_lock lock(mutex_);
    if (actions_.empty()) return false;
    const auto action = std::move(actions_.front());
    actions_.pop_front();
    lock.unlock();
    action();
    return true;
}

void ActionQueue::Drain() {
    for (bool more = true; more;) Guard([&] { more = RunNext(); });
}

size_t ActionQueue::Size() const {
    const std::lock_guard lock(mutex_);
    return actions_.size();
}
