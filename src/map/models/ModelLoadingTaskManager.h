#pragma once

#include <map>
#include <memory>
#include <unordered_map>

namespace Qelt::Map {

class ModelLoadingTask;

/// Runs loading tasks in the order of their priority numbers. Of tasks with the same priority, the newest runs first.
/// Runs at least one task in each frame, and more until the time budget is used up.
class ModelLoadingTaskManager {
public:
    ModelLoadingTaskManager();
    ~ModelLoadingTaskManager();

    /// Returns false and discards the task if there is already a task for the object.
    bool AddTask(std::unique_ptr<ModelLoadingTask> task);
    bool ContainsTask(int taskID) const { return containedTasks_.contains(taskID); }
    bool IsIdle() const { return tasks_.empty(); }
    void CancelTask(int taskID);

    /// Sets the time budget for each frame. The minimum is 1 millisecond.
    void SetLoadingTimeThreshold(int64_t timeInMS);
    void Update();

private:
    using Tasks = std::multimap<float, std::unique_ptr<ModelLoadingTask>>;

    Tasks tasks_;
    std::unordered_map<int, Tasks::iterator> containedTasks_;
    double secondsPerFrame_ = 0.002;
};

}  // namespace Qelt::Map
