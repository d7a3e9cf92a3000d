#pragma once

#include "engine/tasks/Task.h"

/// Resumes tasks when their waits are over. Those that wait for seconds, an operation or another task cost nothing
/// meanwhile. What a task throws is logged and ends only that task.
class Scheduler {
public:
    /// Runs the first step at once. The task ends with its owner; without one it lasts as long as it likes.
    static TaskHandle Start(Task task, const Object* owner = nullptr);
    /// The task takes no further step. It may be the one that is running.
    static void Stop(const TaskHandle& handle);
    static void StopAllOf(const Object* owner);

    // The frame's steps.
    /// Picks the tasks of this frame, before anything can start new ones.
    static void CollectDue();
    static void RunDue();
    static void RunEndOfFrame();
};
