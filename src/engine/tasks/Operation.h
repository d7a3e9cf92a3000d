#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Callback.h"

/// Work that ends later: a web request, a load, a task. It is held by `shared_ptr` and watched from the main thread,
/// where a task can `co_await` it. The work itself runs elsewhere and needs no frames.
class Operation : public std::enable_shared_from_this<Operation> {
public:
    virtual ~Operation() = default;

    bool IsDone() const { return done_; }
    /// 0 to 1; it may be negative while the size of the work is unknown.
    virtual float Progress() const { return done_ ? 1 : progress_.load(); }
    /// Empty unless it is done and has failed.
    const std::string& Error() const { return error_; }

    /// Blocks until it is done. An operation that waits for another one overrides this to finish that one first.
    virtual void Finish();
    /// Called once it is done, at the start of a frame: never inside this call, nor inside `Finish`.
    void WhenDone(Callback<> listener);

    /// The first step of a frame: concludes what ended before it and tells the listeners.
    static void DeliverCompletions();

protected:
    // From any thread:
    void SetProgress(float progress) { progress_ = progress; }
    /// The work is over, with a reason if it failed. Call it once; the main thread concludes from here.
    void EndWork(std::string error = {});

    // On the main thread:
    /// Runs once after work that did not fail, before the operation counts as done. What it throws is the error.
    virtual void Conclude() {}
    /// For operations without work elsewhere: done from now on.
    void MarkDone(std::string error = {});

private:
    void Settle();

    std::atomic<float> progress_ = 0;
    std::atomic<bool> workEnded_ = false;
    std::string workError_;
    bool settling_ = false;
    bool done_ = false;
    std::string error_;
    std::vector<Callback<>> listeners_;
};
