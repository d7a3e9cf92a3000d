#pragma once

#include <deque>

#include "engine/object/Ref.h"
#include "map/kernel/FrameActionQueue.h"

namespace Qelt::Map {

class FrameActionDebugger;

/// Runs queues of frame actions, the oldest queue first, until the frame's time budget is used up. The time is checked
/// after each step, so each frame runs at least one pending step.
class FrameActionManager {
public:
    /// The time budget in seconds, for all queues together.
    double maxExecuteTimePerFrame = 0.005;
    /// A debug view of the queues, or null. `Refresh` notifies the view that the queues may have changed.
    Ref<FrameActionDebugger> debugger;

    /// Returns the index of the queue with that name. Creates the queue if there is none.
    int AddQueue(std::string_view debugName);
    int actionQueueCount() const { return static_cast<int>(queues_.size()); }
    FrameActionQueue* GetActionQueue(int index);
    FrameActionQueue* FindActionQueue(std::string_view name);

    // The following functions work on the queue with the index `queue`. They throw if there is no such queue.

    void AddAction(int queue, std::unique_ptr<FrameAction> action, bool addFirst = false);
    void AddActions(int queue, std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst = false);
    void InsertFrameAction(int queue, FrameActionQueue::Position pos, std::unique_ptr<FrameAction> action);
    void PromoteAction(int queue, FrameActionQueue::Position node) { queues_.at(queue).PromoteAction(node); }
    bool HasAction(int queue, int64_t key) const { return queues_.at(queue).HasAction(key); }
    FrameAction* FindAction(int queue, int64_t key) const { return queues_.at(queue).FindAction(key); }
    auto FindActionPos(int queue, int64_t key) const { return queues_.at(queue).FindActionPos(key); }
    bool RemoveAction(int queue, int64_t key);
    bool RemoveActionsOfType(int queue, FrameActionType type);
    bool RemoveActionsIf(int queue, const std::function<bool(const FrameAction&)>& isUnwanted);
    void PauseQueue(int queue, bool pause) { queues_.at(queue).paused = pause; }
    bool IsQueuePaused(int queue) const { return queues_.at(queue).paused; }

    void RemoveActionsOf(const void* owner);
    /// True if there are no actions, except those that stay in their queue (`keepAlive`).
    bool IsIdle() const;

    void Update();
    /// Updates only this queue, with the full time budget.
    void UpdateQueue(int queue);
    /// Runs the queue and adds the used time to `elapsedTime`. Returns true if `maxExecuteTimePerFrame` is reached.
    bool Execute(int queue, double& elapsedTime);
    void Refresh() const;
    /// Removes all actions and destroys the debugger's object.
    void OnDestroy();

private:
    /// A deque, so that references to the queues stay valid when a running action adds a queue.
    std::deque<FrameActionQueue> queues_;
    int64_t currentTimeStamp_ = 0;
};

}  // namespace Qelt::Map
