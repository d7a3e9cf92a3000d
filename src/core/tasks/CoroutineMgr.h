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

/// Runs tasks with names, so that any code can stop, suspend or check a task without its handle. A component of the
/// first scene runs all tasks.
class CoroutineMgr : public Component {
public:
    /// Runs the first step immediately. Stops an older task of the same name and logs an error. The task is also
    /// stopped when `owner` is destroyed. After an exception, the task's name stays in use until `StopCoroutine` or a
    /// new task with the same name. `errcb` is never called.
    static TaskHandle StartCoroutine(Task task, std::string name = {}, Ref<SceneObject> owner = {},
                                     CoroutineErrorCallback errcb = {});
    /// Frees the name immediately. The task itself ends later: when its current wait is over, or in the next frame if
    /// the task waits for a condition.
    static void StopCoroutine(const std::string& name);
    static void StopAllCoroutines();
    static void SuspendCoroutine(const std::string& name);
    static void ResumeCoroutine(const std::string& name);
    static bool HasCoroutine(const std::string& name);

    /// Calls `action` after `delay` seconds of game time, never immediately.
    static void DelayCall(float delay, Callback<> action);

private:
    void WhenCreated() override;
};

}  // namespace Qelt
