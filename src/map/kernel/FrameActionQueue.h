#pragma once

#include <functional>
#include <list>
#include <optional>
#include <unordered_map>

#include "map/kernel/FrameAction.h"

namespace Qelt::Map {

enum class FrameActionFlag { kNone, kRunOneAction, kRunOneFullAction };

/// Actions in the order in which they will run. If several actions have the same key, a search by key finds only the
/// action that was added last.
class FrameActionQueue {
public:
    using Actions = std::list<std::unique_ptr<FrameAction>>;
    /// Valid as long as the action is in the queue.
    using Position = Actions::iterator;

    explicit FrameActionQueue(std::string name) : debugName(std::move(name)) {}

    std::string debugName;

    // These three values do not affect how the queue runs.

    bool runOnce = false;
    bool paused = false;
    FrameActionFlag flag = FrameActionFlag::kNone;

    const Actions& frameActions() const { return actions_; }

    void AddAction(std::unique_ptr<FrameAction> action, bool addFirst = false);
    /// Adds the actions one by one. With `addFirst`, each is added at the front, which reverses their order.
    void AddActions(std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst = false);
    /// Inserts the action after `pos`.
    void InsertAction(Position pos, std::unique_ptr<FrameAction> action) { Link(std::next(pos), std::move(action)); }
    void PromoteAction(Position node) { actions_.splice(actions_.begin(), actions_, node); }

    bool HasAction(int64_t key) const { return actionMap_.contains(key); }
    FrameAction* FindAction(int64_t key) const;
    std::optional<Position> FindActionPos(int64_t key) const;

    /// Returns false if there is no such action. An action whose step is running is destroyed after that step.
    bool RemoveAction(int64_t key);
    /// Keeps actions whose `IsRunning` is true. Returns true if an action was removed.
    bool RemoveActionsOfType(FrameActionType type);
    /// Returns true if an action was removed. An action whose step is running is destroyed after that step.
    bool RemoveActionsIf(const std::function<bool(const FrameAction&)>& isUnwanted);

    /// Runs one step of the first action. Returns false if the queue is empty, if that action has already finished at
    /// this time stamp, or if the call comes from a running action. If an action throws, logs the error and removes the
    /// action.
    bool Step(int64_t timeStamp);

private:
    void Link(Position before, std::unique_ptr<FrameAction> action);
    void ReleaseAction(Position node);

    Actions actions_;
    /// Unused list nodes, which are reused for the next actions.
    Actions spareNodes_;
    std::unordered_map<int64_t, Position> actionMap_;
    /// The action whose step is running. Null if the step has removed it.
    const FrameAction* stepping_ = nullptr;
};

}  // namespace Qelt::Map
