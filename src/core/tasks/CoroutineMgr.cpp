/*
 * Runs each named task inside a wrapper, `Drive`, which steps it by hand and shares a
 * `CoroutineProxy` with the table of names. Stopping, suspending and resuming work through flags
 * in that proxy, which `Drive` reads at its next turn. `StartCoroutine` gives the scheduler the
 * component that `WhenCreated` has stored, so that component has to be created first.
 */
#include "core/tasks/CoroutineMgr.h"

#include <unordered_map>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/tasks/PlatformCommon.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Scheduler.h"

namespace Qelt {

REGISTER_TYPE(CoroutineMgr);

namespace {

constexpr size_t kTooManyTasks = 1000;

struct CoroutineProxy {
    std::string name;
    ObjectRef owner;
    CoroutineErrorCallback errorCallback;
    bool stopped = false;
    bool running = true;

    // An id of 0 means that no owner was given. Only an owner that was given and has since been
    // destroyed ends the task.
    bool IsFinished() const { return stopped || (owner.InstanceId() != 0 && !owner); }
};

struct CoroutineState {
    Ref<CoroutineMgr> instance;
    std::unordered_map<std::string, std::shared_ptr<CoroutineProxy>> byName;
};

Immortal<CoroutineState> gCoroutines;

CoroutineProxy* FindProxy(const std::string& name) {
    const auto found = gCoroutines->byName.find(name);
    return found == gCoroutines->byName.end() ? nullptr : found->second.get();
}

Task Drive(std::shared_ptr<CoroutineProxy> proxy, Task task) {
    Wait wait;
    while (!proxy->IsFinished()) {
        // Check the condition once a frame. With `co_await`, a stopped task would stay in this loop until the condition
        // is true.
        const bool polling = wait.kind == Wait::Kind::Condition;
        if (proxy->running && (!polling || wait.condition())) {
            // The step itself may stop the task or destroy its owner, so check again before
            // waiting.
            if (!task.Step() || proxy->IsFinished()) break;
            wait = task.CurrentWait();
        }
        // A suspended task repeats its last wait: after `Wait::Seconds(5)`, a resume is noticed
        // only when the current 5 seconds are over.
        Wait next = wait.kind == Wait::Kind::Condition ? Wait::NextFrame() : wait;
        co_await next;
    }
    // After a stop, the name may already belong to a newer task, whose entry must stay.
    if (FindProxy(proxy->name) == proxy.get()) gCoroutines->byName.erase(proxy->name);
}

Task CallAfter(float delay, Callback<> action) {
    co_await Wait::Seconds(delay);
    action();
}

}  // namespace

void CoroutineMgr::WhenCreated() {
    gCoroutines->instance = this;
    Owner().SurviveSceneLoads();
}

TaskHandle CoroutineMgr::StartCoroutine(Task task, std::string name, Ref<SceneObject> owner,
                                        CoroutineErrorCallback errcb) {
    if (gCoroutines->byName.size() > kTooManyTasks) D::Error("Coroutine数量太多!");
    if (name.empty()) name = Platform::Common::GetUniqueName("AnonymousCoroutine");
    if (HasCoroutine(name)) {
        D::Error("{0}, 失败!", name);
        // Frees the name first, because `emplace` below does not replace an entry.
        StopCoroutine(name);
    }
    const auto proxy = std::make_shared<CoroutineProxy>(name, owner, std::move(errcb));
    // Must precede the start: the first step runs at once, and if the task finishes in it, `Drive`
    // has to find the entry to remove it.
    gCoroutines->byName.emplace(name, proxy);
    return Scheduler::Start(Drive(proxy, std::move(task)), gCoroutines->instance.Get());
}

void CoroutineMgr::StopCoroutine(const std::string& name) {
    if (const auto entry = gCoroutines->byName.extract(name)) entry.mapped()->stopped = true;
}

void CoroutineMgr::StopAllCoroutines() {
    for (const auto& [name, proxy] : std::exchange(gCoroutines->byName, {})) proxy->stopped = true;
}

void CoroutineMgr::SuspendCoroutine(const std::string& name) {
    if (CoroutineProxy* proxy = FindProxy(name)) proxy->running = false;
}

void CoroutineMgr::ResumeCoroutine(const std::string& name) {
    if (CoroutineProxy* proxy = FindProxy(name)) proxy->running = true;
}

bool CoroutineMgr::HasCoroutine(const std::string& name) { return FindProxy(name) != nullptr; }

void CoroutineMgr::DelayCall(float delay, Callback<> action) { StartCoroutine(CallAfter(delay, std::move(action))); }

}  // namespace Qelt
