#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// An object that a task can wait for. `co_await` on a `shared_ptr` to the object calls `IsDone` once a frame until the
/// result is true.
class IYieldObject {
public:
    virtual ~IYieldObject() = default;
    virtual bool IsDone() = 0;
};

using CoroutineErrorCallback = Callback<>;

/// Runs tasks with names. Any code can stop, suspend or check a task by its name. The first scene contains this
/// component, which owns all tasks.
class CoroutineMgr : public Component {
public:
    /// Runs the first step immediately. If another task has the same name, logs an error and stops that task.
    /// Destroying `owner` also stops the task. If the task throws, its name stays in use until `StopCoroutine` or
    /// `StartCoroutine` is called with the name. `errcb` is never called.
    static TaskHandle StartCoroutine(Task task, std::string name = {}, Ref<SceneObject> owner = {},
                                     CoroutineErrorCallback errcb = {});
    /// Frees the name immediately. The task itself ends later: when its current wait is over, or in the next frame if
    /// the task waits for a condition.
    static void StopCoroutine(const std::string& name);
    static void StopAllCoroutines();
    static void SuspendCoroutine(const std::string& name);
    static void ResumeCoroutine(const std::string& name);
    static bool HasCoroutine(const std::string& name);

    /// Calls `action` after `delay` seconds of game time, at the earliest in the next frame.
    static void DelayCall(float delay, Callback<> action);

private:
    void WhenCreated() override;
};

}  // namespace Qelt
