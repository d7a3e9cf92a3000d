/*
 * Brings work that ended on any thread back to the main thread through two queues. `EndWork`
 * queues the conclusion, and `DeliverCompletions` runs it before the listeners, so both happen in
 * one call. `Finish` can conclude earlier, in which case the queued action finds nothing left to
 * do.
 */
#include "engine/tasks/Operation.h"

#include <utility>

#include "base/ActionQueue.h"
#include "base/Guard.h"
#include "base/Immortal.h"

namespace {

struct Completions {
    ActionQueue endedWork;
    ActionQueue dueListeners;
};
Immortal<Completions> gCompletions;

/// Runs the actions that are queued now. Actions added during the call stay in the queue.
void RunQueued(ActionQueue& queue) {
    for (size_t count = queue.Size(); count > 0; --count) Guard([&] { queue.RunNext(); });
}

}  // namespace

void Operation::Finish() {
    if (done_) return;
    workEnded_.wait(false);
    ConcludeOnce();
}

void Operation::WhenDone(Callback<> listener) {
    if (done_)
        gCompletions->dueListeners.Add(std::move(listener));
    else
        listeners_.push_back(std::move(listener));
}

void Operation::DeliverCompletions() {
    RunQueued(gCompletions->endedWork);
    RunQueued(gCompletions->dueListeners);
}

void Operation::EndWork(std::string error) {
    // Once `workEnded_` is set, a thread waiting in `Finish` may go on and drop its reference.
    // This pointer keeps the object alive until the action is queued.
    auto self = shared_from_this();
    workError_ = std::move(error);
    workEnded_ = true;
    workEnded_.notify_all();
    gCompletions->endedWork.Add([self = std::move(self)] { self->ConcludeOnce(); });
}

void Operation::ConcludeOnce() {
    // `concluding_` stops a second entry while `Conclude` is still running and `done_` is not yet
    // set.
    if (done_ || std::exchange(concluding_, true)) return;
    try {
        if (workError_.empty()) Conclude();
    } catch (...) {
        workError_ = CurrentExceptionMessage();
    }
    MarkDone(workError_);
}

void Operation::MarkDone(std::string error) {
    if (std::exchange(done_, true)) return;
    error_ = std::move(error);
    for (Callback<>& listener : std::exchange(listeners_, {})) WhenDone(std::move(listener));
}
