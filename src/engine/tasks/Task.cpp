/*
 * Advances a chain of nested coroutines one wait at a time. `Step` follows `inner_` to the
 * innermost unfinished coroutine and resumes it, and `CurrentWait` follows the same links to the
 * wait that stopped it.
 */
#include "engine/tasks/Task.h"

Wait Wait::Seconds(float seconds) {
    Wait wait;
    wait.kind = Kind::Seconds;
    wait.seconds = seconds;
    return wait;
}

Wait Wait::EndOfFrame() {
    Wait wait;
    wait.kind = Kind::EndOfFrame;
    return wait;
}

Wait Wait::Until(std::function<bool()> condition) {
    Wait wait;
    wait.kind = Kind::Condition;
    wait.condition = std::move(condition);
    return wait;
}

Task::~Task() {
    if (promise_) promise_->routine_.destroy();
}

bool Task::Step() {
    if (!promise_ || promise_->routine_.done()) return false;
    while (!promise_->routine_.done()) {
        Promise* current = promise_;
        while (current->inner_ && !current->inner_->routine_.done()) current = current->inner_;
        // The awaited task has finished, so its link must go before the resumed code can set a new
        // one.
        current->inner_ = nullptr;
        current->wait_ = {};
        current->routine_.resume();
        // Suspending without an inner task means a real wait. Otherwise the loop continues with
        // the new inner task, or with the awaiting one.
        if (!current->routine_.done() && !current->inner_) return true;
    }
    if (promise_->exception_) std::rethrow_exception(promise_->exception_);
    return false;
}

const Wait& Task::CurrentWait() const {
    const Promise* current = promise_;
    while (current->inner_) current = current->inner_;
    return current->wait_;
}
