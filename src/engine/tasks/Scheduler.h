#pragma once

#include "engine/tasks/Task.h"

/// Resumes tasks when their waits are over. Tasks that wait for seconds, an operation or another task are not polled.
/// If a task throws, the exception is logged and only that task ends.
class Scheduler {
public:
    /// Runs the first step immediately. The task does not continue after its owner is destroyed.
    static TaskHandle Start(Task task, const Object* owner = nullptr);
    /// Stops the task immediately. If the task itself calls this function, it stops at its next wait.
    static void Stop(const TaskHandle& handle);
    static void StopAllOf(const Object* owner);

    // The following functions are called by the frame loop.

    /// Selects the tasks that wait for the next frame, for a condition, or for a time that has passed. `RunDue` resumes
    /// them. Tasks that start such a wait later in the frame are not included.
    static void CollectDue();
    static void RunDue();
    static void RunEndOfFrame();
};
