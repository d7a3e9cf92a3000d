#pragma once

#include "engine/tasks/Task.h"

/// Resumes tasks when their waits are over. Tasks that wait for seconds, an operation or another task are not polled.
/// If a task throws, the exception is logged and only that task ends.
class Scheduler {
public:
    /// Runs the first step immediately. The task is stopped when its owner is destroyed.
    static TaskHandle Start(Task task, const Object* owner = nullptr);
    /// Stops the task before its next step. May be called by the task itself.
    static void Stop(const TaskHandle& handle);
    static void StopAllOf(const Object* owner);

    // The steps of a frame, called by the frame loop:
    /// Selects the tasks to resume in this frame. Tasks that are started later in the frame are not included.
    static void CollectDue();
    static void RunDue();
    static void RunEndOfFrame();
};
