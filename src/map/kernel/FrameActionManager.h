#pragma once

#include <deque>

#include "engine/object/Ref.h"
#include "map/kernel/FrameActionQueue.h"

namespace Qelt::Map {

class FrameActionDebugger;

/// Runs the queues of frame actions, in the order in which they were added, until a frame's time is used up. A step is
/// never cut short, and at least one runs in each frame.
class FrameActionManager {
public:
    /// In seconds, for all queues together.
    double maxExecuteTimePerFrame = 0.005;
    /// For whoever inspects the queues: `Refresh` tells it when they may have changed. The map itself attaches none.
    Ref<FrameActionDebugger> debugger;

    /// The index of the queue with that name, which is made if there is none.
    int AddQueue(std::string_view debugName);
    int actionQueueCount() const { return static_cast<int>(queues_.size()); }
    FrameActionQueue* GetActionQueue(int index);
    FrameActionQueue* FindActionQueue(std::string_view name);

    // The operations of the queue with that index.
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

    /// From all queues.
    void RemoveActionsOf(const void* owner);
    /// Whether nothing is queued but actions that are kept alive.
    bool IsIdle() const;

    void Update();
    /// One queue alone, with a frame's time of its own.
    void UpdateQueue(int queue);
    /// Runs the queue and adds the time that this takes to `elapsedTime`; true when that has reached
    /// `maxExecuteTimePerFrame`.
    bool Execute(int queue, double& elapsedTime);
    void Refresh() const;
    /// Drops all actions, and destroys the debugger's object.
    void OnDestroy();

private:
    /// A deque, for a step may add a queue while its own is at work.
    std::deque<FrameActionQueue> queues_;
    int64_t currentTimeStamp_ = 0;
};

}  // namespace Qelt::Map
