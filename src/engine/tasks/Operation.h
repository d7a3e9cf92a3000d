#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Callback.h"

/// Asynchronous work, for example a web request, a load or a task. Held by `shared_ptr`. Used on the main thread, where
/// a task can `co_await` it. The work itself may run on other threads.
class Operation : public std::enable_shared_from_this<Operation> {
public:
    virtual ~Operation() = default;

    bool IsDone() const { return done_; }
    /// From 0 to 1. Stays 0 while the size of the work is unknown.
    virtual float Progress() const { return done_ ? 1 : 0; }
    /// Empty while the operation is running and after success.
    const std::string& Error() const { return error_; }

    /// Blocks until the operation is done. An operation that waits for another operation must override this function to
    /// finish the other operation first. Do not call this function for a running task, because a task needs frames to
    /// finish.
    virtual void Finish();
    /// Calls `listener` when the operation is done, at the start of a frame. Never calls it from this function or from
    /// `Finish`.
    void WhenDone(Callback<> listener);

    /// Called once a frame. Finishes the operations whose work has ended. Then calls the listeners of finished
    /// operations.
    static void DeliverCompletions();

protected:
    /// Reports that the work has finished, with an error if it failed. An operation calls either this function or
    /// `MarkDone`, and only once. Any thread may call this function.
    void EndWork(std::string error = {});

    // The following functions are called on the main thread.

    /// Called after successful work, before the operation is done. If it throws, the operation fails.
    virtual void Conclude() {}
    /// Finishes an operation that does not call `EndWork`.
    void MarkDone(std::string error = {});

private:
    void ConcludeOnce();

    std::atomic<bool> workEnded_ = false;
    std::string workError_;
    bool concluding_ = false;
    bool done_ = false;
    std::string error_;
    std::vector<Callback<>> listeners_;
};
