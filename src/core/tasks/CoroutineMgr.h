#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// A task can `co_await` a shared pointer to one of these; it is asked once a frame.
class IYieldObject {
public:
    virtual ~IYieldObject() = default;
    virtual bool IsDone() = 0;
};

using CoroutineErrorCallback = Callback<>;

/// Tasks under names, so that any code can stop, suspend or ask for one without holding its handle. They run on the
/// one component of this class, which the first scene carries.
class CoroutineMgr : public Component {
public:
    /// Runs the first step at once. An older task of the same name is stopped, with an error. The task ends when
    /// `owner` is destroyed. One that threw stays listed until its name is stopped or used again.
    static TaskHandle StartCoroutine(Task task, std::string name = {}, Ref<SceneObject> owner = {},
                                     CoroutineErrorCallback errcb = {});
    /// The name is free at once; the task's handle is done when its pending wait has run out.
    static void StopCoroutine(const std::string& name);
    static void StopAllCoroutines();
    static void SuspendCoroutine(const std::string& name);
    static void ResumeCoroutine(const std::string& name);
    static bool HasCoroutine(const std::string& name);

    /// After seconds of game time, and never inside this call.
    static void DelayCall(float delay, Callback<> action);

private:
    void WhenCreated() override;
};

}  // namespace Qelt
