#include "base/ActionThread.h"

#include <future>

ActionThread::ActionThread() : thread_([this](std::stop_token stop) { RunUntilStopped(stop); }) {}

void ActionThread::Add(std::function<void()> action) {
    const std::lock_guard lock(mutex_);
    actions_.Add(std::move(action));
    added_.notify_one();
}

void ActionThread::Flush() {
    const auto reached = std::make_shared<std::promise<void>>();
    Add([reached] { reached->set_value(); });
    reached->get_future().wait();
}

void ActionThread::RunUntilStopped(std::stop_token stop) {
    while (!stop.stop_requested()) {
        actions_.Drain();
        std::unique_lock lock(mutex_);
        added_.wait(lock, stop, [this] { return actions_.Size() > 0; });
    }
}
