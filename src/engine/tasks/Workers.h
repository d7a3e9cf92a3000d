#pragma once

#include <functional>

#include "engine/tasks/Operation.h"

/// The pool of threads for reading, decoding and other work that would stall a frame. Jobs get plain values, never a
/// `Ref`. The threads are never joined: one that still blocks does not delay the exit.
class Workers {
public:
    /// From any thread. What the job throws is logged.
    static void Run(std::function<void()> job);
    /// Runs the job as an operation, whose error is what the job throws.
    static std::shared_ptr<Operation> Start(std::function<void()> job);
};
