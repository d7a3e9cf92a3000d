#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// A condition for `co_await` on a shared pointer, polled once a frame.
class IYieldObject {
public:
    virtual ~IYieldObject() = default;
    virtual bool IsDone() = 0;
};

using CoroutineErrorCallback = Callback<>;

/// Runs tasks under names, so that any code can stop, suspend or check one without its handle. A component of the first
/// scene runs all of them.
class CoroutineMgr : public Component {
public:
    /// Runs the first step immediately. Stops an older task of the same name and logs an error. The task is also
    /// stopped when `owner` is destroyed. After an exception the task stays listed until its name is stopped or reused.
    /// `errcb` is never called.
    static TaskHandle StartCoroutine(Task task, std::string name = {}, Ref<SceneObject> owner = {},
                                     CoroutineErrorCallback errcb = {});
    /// Frees the name immediately. The task's handle is done when the pending wait is over, or in the next frame if the
    /// task waits for a condition.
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
