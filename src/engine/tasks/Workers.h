#pragma once

#include <functional>

#include "engine/tasks/Operation.h"

/// The thread pool for file access, decoding and other work that would block a frame. Do not use a `Ref` in a job,
/// because `Ref`s work on the main thread only. The threads are not joined, so a blocked job does not delay the exit.
class Workers {
public:
    /// Thread-safe. Exceptions of the job are logged.
    static void Run(std::function<void()> job);
    /// Runs the job as an operation, which fails if the job throws.
    static std::shared_ptr<Operation> Start(std::function<void()> job);
};
