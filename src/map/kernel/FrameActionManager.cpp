/*
 * Spreads pending work over frames. `AddQueue` hands out an index, the other functions use it to
 * fill or prune that queue, and `Update` works through the queues in index order. `Execute` does
 * the running for both `Update` and `UpdateQueue`. The time stamp stays the same for all queues in
 * one `Update` and rises afterwards, which separates actions that finished in this pass from those
 * that finished earlier.
 */
#include "map/kernel/FrameActionManager.h"

#include "developer/viewers/FrameActionDebugger.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

int FrameActionManager::AddQueue(std::string_view debugName) {
    // If the name is unknown, the search ends at the size of the deque, which is just the index
    // that the new queue gets. With two queues, an unknown name yields 2.
    const auto index = std::ranges::find(queues_, debugName, &FrameActionQueue::debugName) - queues_.begin();
    if (index == actionQueueCount()) queues_.emplace_back(std::string(debugName));
    return static_cast<int>(index);
}

FrameActionQueue* FrameActionManager::GetActionQueue(int index) {
    return index >= 0 && index < actionQueueCount() ? &queues_[index] : nullptr;
}

FrameActionQueue* FrameActionManager::FindActionQueue(std::string_view name) {
    const auto found = std::ranges::find(queues_, name, &FrameActionQueue::debugName);
    return found == queues_.end() ? nullptr : &*found;
}

void FrameActionManager::AddAction(int queue, std::unique_ptr<FrameAction> action, bool addFirst) {
    queues_.at(queue).AddAction(std::move(action), addFirst);
    Refresh();
}

void FrameActionManager::AddActions(int queue, std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst) {
    queues_.at(queue).AddActions(std::move(actions), addFirst);
    Refresh();
}

void FrameActionManager::InsertFrameAction(int queue, FrameActionQueue::Position pos,
                                           std::unique_ptr<FrameAction> action) {
    queues_.at(queue).InsertAction(pos, std::move(action));
    Refresh();
}

bool FrameActionManager::RemoveAction(int queue, int64_t key) {
    Refresh();
    return queues_.at(queue).RemoveAction(key);
}

bool FrameActionManager::RemoveActionsOfType(int queue, FrameActionType type) {
    const bool removedAny = queues_.at(queue).RemoveActionsOfType(type);
    Refresh();
    return removedAny;
}

bool FrameActionManager::RemoveActionsIf(int queue, const std::function<bool(const FrameAction&)>& isUnwanted) {
    const bool removedAny = queues_.at(queue).RemoveActionsIf(isUnwanted);
    Refresh();
    return removedAny;
}

void FrameActionManager::RemoveActionsOf(const void* owner) {
    for (int queue = 0; queue < actionQueueCount(); ++queue) {
        // An owner may have actions in several queues, so all of them are searched. This must
        // happen before the owner is destroyed, because actions keep a plain pointer to it.
        RemoveActionsIf(queue, [owner](const FrameAction& action) { return action.owner() == owner; });
    }
}

bool FrameActionManager::IsIdle() const {
    return std::ranges::all_of(queues_, [](const FrameActionQueue& queue) {
        // Actions with `keepAlive` never leave by finishing, so waiting for empty queues could
        // take forever. An empty queue counts as idle.
        return std::ranges::all_of(queue.frameActions(), &FrameAction::keepAlive);
    });
}

void FrameActionManager::Update() {
    double elapsedTime = 0;
    for (int queue = 0; queue < actionQueueCount(); ++queue) {
        // Once the budget is spent, later queues get no step in this frame, so a busy early queue
        // delays those behind it.
        if (Execute(queue, elapsedTime)) break;
    }
    Refresh();
    ++currentTimeStamp_;
}

void FrameActionManager::UpdateQueue(int queue) {
    queues_.at(queue).runOnce = true;
    // The queue's own flag is replaced for this one run and put back below.
    const FrameActionFlag flag = std::exchange(queues_[queue].flag, FrameActionFlag::kRunOneFullAction);
    // Time that `Update` has already used does not count here. If an action makes this call,
    // however, the outer stopwatch keeps running, so the time still counts against the outer
    // budget.
    double elapsedTime = 0;
    Execute(queue, elapsedTime);
    queues_[queue].flag = flag;
    ++currentTimeStamp_;
}

bool FrameActionManager::Execute(int queue, double& elapsedTime) {
    // This reference must survive steps that add queues.
    FrameActionQueue& actions = queues_.at(queue);
    const double elapsedBefore = elapsedTime;
    // An action may call `UpdateQueue`, which changes `currentTimeStamp_`.
    const int64_t timeStamp = currentTimeStamp_;
    const Stopwatch stopwatch;
    while (actions.Step(timeStamp)) {
        // The time of earlier queues is carried over. With a budget of 0.005, a queue that starts
        // at 0.003 stops after the step that brings its own time to 0.002.
        elapsedTime = elapsedBefore + stopwatch.Seconds();
        if (elapsedTime >= maxExecuteTimePerFrame) return true;
    }
    return false;
}

void FrameActionManager::Refresh() const {
    if (debugger) debugger->Refresh();
}

void FrameActionManager::OnDestroy() {
    for (FrameActionQueue& queue : queues_) queue.RemoveActionsIf([](const FrameAction&) { return true; });
    // The member is null before the object is destroyed, so a later `Refresh` does not reach the
    // old debugger.
    if (debugger) Destroy(&std::exchange(debugger, nullptr)->Owner());
}

}  // namespace Qelt::Map
