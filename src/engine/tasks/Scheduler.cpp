/*
 * Runs each task up to its next wait, which puts it into a list or registers it as a listener of
 * an operation; a task without a next wait ends. `CollectDue` moves tasks whose frame or time has
 * come to the due list, and finished operations add theirs, so both must happen before `RunDue`
 * for a task to continue in the same frame. List entries of ended tasks are skipped when their
 * turn comes.
 */
#include "engine/tasks/Scheduler.h"

#include <cassert>
#include <list>
#include <map>
#include <unordered_map>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace {

class RunningTask;
using TaskList = std::vector<std::weak_ptr<RunningTask>>;
using OwnedTasks = std::list<std::shared_ptr<RunningTask>>;

struct SchedulerState {
    /// The tasks by their owner's id. This map keeps running tasks alive; the lists refer to them weakly.
    std::unordered_map<int, OwnedTasks> byOwner;
    TaskList nextFrame;
    TaskList due;
    TaskList endOfFrame;
    // Sorted by wake-up time, so `CollectDue` can stop at the first task that is not due.
    std::multimap<double, std::weak_ptr<RunningTask>> sleeping;
};

Immortal<SchedulerState> gScheduler;

class RunningTask final : public Operation {
public:
    RunningTask(Task task, ObjectRef owner) : task_(std::move(task)), owner_(owner) {}

    void Begin() {
        OwnedTasks& tasks = gScheduler->byOwner[owner_.InstanceId()];
        // `place_` must be set before the first step, because that step may already end the task,
        // and `End` erases by it.
        place_ = tasks.insert(tasks.end(), Self());
        Resume();
    }

    void Resume() {
        if (IsDone()) return;
        // An id of 0 means that the task was started without an owner. Otherwise an empty
        // reference means that the owner is gone.
        if (owner_.InstanceId() != 0 && !owner_) return End();
        bool mustContinue = false;
        stepping_ = true;
        const bool succeeded = Guard([&] { mustContinue = MustKeepWaiting() || task_.Step(); });
        stepping_ = false;
        // A task that stopped itself during the step is already done. It must not be queued again,
        // and the second call of `End` only releases its coroutine.
        if (mustContinue && !IsDone())
            Enqueue(task_.CurrentWait());
        else
            End(succeeded ? "" : "the task threw");
    }

    void End(std::string error = {}) {
        // Erasing the entry in `byOwner` may drop the last other reference to this object.
        const auto self = Self();
        if (!IsDone()) {
            MarkDone(std::move(error));
            const auto tasks = gScheduler->byOwner.find(owner_.InstanceId());
            tasks->second.erase(place_);
            if (tasks->second.empty()) gScheduler->byOwner.erase(tasks);
        }
        // A coroutine must not be destroyed while it is executing. During a step, the release is
        // left to `Resume`, which calls `End` again afterwards.
        if (!stepping_) task_ = {};
    }

    void Finish() override { assert(IsDone() && "a task needs frames to finish"); }

private:
    std::shared_ptr<RunningTask> Self() { return std::static_pointer_cast<RunningTask>(shared_from_this()); }

    // While the condition is false, `Resume` does not step the coroutine but queues the same wait
    // for the next frame.
    bool MustKeepWaiting() const { return polling_ && !task_.CurrentWait().condition(); }

    void Enqueue(const Wait& wait) {
        const std::weak_ptr<RunningTask> self = Self();
        polling_ = wait.kind == Wait::Kind::Condition;
        switch (wait.kind) {
            case Wait::Kind::NextFrame:
            case Wait::Kind::Condition: gScheduler->nextFrame.push_back(self); break;
            case Wait::Kind::Seconds: gScheduler->sleeping.emplace(Time::GameTimeAfter(wait.seconds), self); break;
            case Wait::Kind::EndOfFrame: gScheduler->endOfFrame.push_back(self); break;
            case Wait::Kind::Operation: wait.operation->WhenDone([self] { gScheduler->due.push_back(self); }); break;
        }
    }

    Task task_;
    ObjectRef owner_;
    OwnedTasks::iterator place_;
    bool stepping_ = false;
    bool polling_ = false;
};

/// Resumes the tasks that are in the list now. Tasks added during the call stay in the list.
void ResumeAll(TaskList& tasks) {
    const auto count = std::ssize(tasks);
    for (std::ptrdiff_t index = 0; index < count; ++index) {
        // Access by index stays valid if the resumed task adds to this list and the vector
        // reallocates. If the first of three tasks adds a fourth entry, three are resumed and
        // erased, and the fourth stays.
        if (const auto task = tasks[index].lock()) task->Resume();
    }
    tasks.erase(tasks.begin(), tasks.begin() + count);
}

}  // namespace

TaskHandle Scheduler::Start(Task task, const Object* owner) {
    const auto running = std::make_shared<RunningTask>(std::move(task), owner);
    running->Begin();
    return running;
}

void Scheduler::Stop(const TaskHandle& handle) {
    if (auto* task = dynamic_cast<RunningTask*>(handle.get())) task->End();
}

void Scheduler::StopAllOf(const Object* owner) {
    const auto tasks = gScheduler->byOwner.find(owner->InstanceId());
    if (tasks == gScheduler->byOwner.end()) return;
    // Iterates over a copy, because `End` erases from the original list and removes the map entry
    // with its last task.
    for (const auto& task : OwnedTasks(tasks->second)) task->End();
}

void Scheduler::CollectDue() {
    SchedulerState& state = *gScheduler;
    state.due.insert(state.due.end(), state.nextFrame.begin(), state.nextFrame.end());
    state.nextFrame.clear();
    while (!state.sleeping.empty() && state.sleeping.begin()->first <= Time::GameSeconds()) {
        state.due.push_back(state.sleeping.extract(state.sleeping.begin()).mapped());
    }
}

void Scheduler::RunDue() { ResumeAll(gScheduler->due); }

void Scheduler::RunEndOfFrame() { ResumeAll(gScheduler->endOfFrame); }
