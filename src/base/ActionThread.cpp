/*
 * Runs queued actions on one thread, and uses the queue itself to stop and to flush.
 */
#include "base/ActionThread.h"

#include <future>

ActionThread::~ActionThread() {
    // The flag is set on the thread itself, after all earlier actions, so it needs no lock. Then
    // `thread_` joins.
    Add([this] { isStopped_ = true; });
}

void ActionThread::Flush() {
    // Shared ownership keeps the promise alive until `set_value` has returned, even if `Flush`
    // returns first.
    const auto reached = std::make_shared<std::promise<void>>();
    Add([reached] { reached->set_value(); });
    reached->get_future().wait();
}

void ActionThread::Run() {
    while (!isStopped_) {
        actions_.Wait();
        actions_.Drain();
    }
}
