/*
 * Spreads model loading over frames within a time budget. `tasks_` owns the tasks in order of
 * priority, and `containedTasks_` maps each object id to its entry there, so both must change
 * together.
 */
#include "map/models/ModelLoadingTaskManager.h"

#include "base/Guard.h"
#include "engine/loop/Time.h"
#include "map/models/ModelLoadingTask.h"

namespace Qelt::Map {

ModelLoadingTaskManager::ModelLoadingTaskManager() = default;
ModelLoadingTaskManager::~ModelLoadingTaskManager() = default;

bool ModelLoadingTaskManager::AddTask(std::unique_ptr<ModelLoadingTask> task) {
    const int id = task->id();
    if (ContainsTask(id)) return false;
    // NaN has no place in the ordering that the multimap needs, so such a task goes to the end.
    const float priority = std::isnan(task->priority()) ? Maths::kInfinity : task->priority();
    // The hint is the first entry with an equal or higher number, so the new task lands before
    // older ones of the same priority.
    containedTasks_[id] = tasks_.emplace_hint(tasks_.lower_bound(priority), priority, std::move(task));
    return true;
}

void ModelLoadingTaskManager::CancelTask(int taskID) {
    if (const auto entry = containedTasks_.extract(taskID)) tasks_.erase(entry.mapped());
}

void ModelLoadingTaskManager::SetLoadingTimeThreshold(int64_t timeInMS) {
    secondsPerFrame_ = static_cast<double>(std::max<int64_t>(timeInMS, 1)) / 1000;
}

void ModelLoadingTaskManager::Update() {
    if (IsIdle()) return;
    const Stopwatch stopwatch;
    do {
        // Remove the task before it runs, because its callback may cancel it or add another task for the same object.
        const std::unique_ptr<ModelLoadingTask> task = std::move(tasks_.begin()->second);
        // The entry now holds an empty pointer. The local variable owns the task until the end of
        // this pass.
        CancelTask(task->id());
        Guard([&] { task->Load(); });
    } while (!IsIdle() && stopwatch.Seconds() < secondsPerFrame_);
}

}  // namespace Qelt::Map
