#pragma once

#include <functional>
#include <list>
#include <optional>
#include <unordered_map>

#include "map/kernel/FrameAction.h"

namespace Qelt::Map {

enum class FrameActionFlag { kNone, kRunOneAction, kRunOneFullAction };

/// Actions in the order in which they will run. Of several with one key, only the latest is found by it.
class FrameActionQueue {
public:
    using Actions = std::list<std::unique_ptr<FrameAction>>;
    /// Good as long as its action is queued.
    using Position = Actions::iterator;

    explicit FrameActionQueue(std::string name) : debugName(std::move(name)) {}

    std::string debugName;
    // Notes of the developer tools. Running a queue does not heed them.
    bool runOnce = false;
    bool paused = false;
    FrameActionFlag flag = FrameActionFlag::kNone;

    const Actions& frameActions() const { return actions_; }

    void AddAction(std::unique_ptr<FrameAction> action, bool addFirst = false);
    /// Adds them one by one, so that with `addFirst` the last ends up first.
    void AddActions(std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst = false);
    /// Behind `pos`.
    void InsertAction(Position pos, std::unique_ptr<FrameAction> action) { Link(std::next(pos), std::move(action)); }
    void PromoteAction(Position node) { actions_.splice(actions_.begin(), actions_, node); }

    bool HasAction(int64_t key) const { return actionMap_.contains(key); }
    FrameAction* FindAction(int64_t key) const;
    std::optional<Position> FindActionPos(int64_t key) const;

    /// Whether there was one. An action that is in the middle of a step goes when that is over.
    bool RemoveAction(int64_t key);
    /// Leaves the actions that are running. Whether it removed any.
    bool RemoveActionsOfType(FrameActionType type);
    /// Whether it removed any. An action that is in the middle of a step goes when that is over.
    bool RemoveActionsIf(const std::function<bool(const FrameAction&)>& isUnwanted);

    /// Does one step of the first action; false if there is none, or it has come to its end under this stamp already.
    /// An action that throws is logged and dropped.
    bool Step(int64_t timeStamp);

private:
    void Link(Position before, std::unique_ptr<FrameAction> action);
    void ReleaseAction(Position node);

    Actions actions_;
    /// Empty nodes, for the next actions.
    Actions spareNodes_;
    std::unordered_map<int64_t, Position> actionMap_;
    /// The action whose step is under way, until somebody removes it.
    const FrameAction* stepping_ = nullptr;
};

}  // namespace Qelt::Map
