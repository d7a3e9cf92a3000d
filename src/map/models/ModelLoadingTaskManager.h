#pragma once

#include <map>
#include <memory>
#include <unordered_map>

namespace Qelt::Map {

class ModelLoadingTask;

/// Runs loading tasks by rising priority, the latest of equals first, for 2 milliseconds a frame and at least one.
class ModelLoadingTaskManager {
public:
    ModelLoadingTaskManager();
    ~ModelLoadingTaskManager();

    /// False if the object has a task already, which then stays.
    bool AddTask(std::unique_ptr<ModelLoadingTask> task);
    bool ContainsTask(int taskID) const { return containedTasks_.contains(taskID); }
    bool IsIdle() const { return tasks_.empty(); }
    void CancelTask(int taskID);

    /// At least 1 for each frame.
    void SetLoadingTimeThreshold(int64_t timeInMS);
    void Update();

private:
    using Tasks = std::multimap<float, std::unique_ptr<ModelLoadingTask>>;

    Tasks tasks_;
    std::unordered_map<int, Tasks::iterator> containedTasks_;
    double secondsPerFrame_ = 0.002;
};

}  // namespace Qelt::Map
