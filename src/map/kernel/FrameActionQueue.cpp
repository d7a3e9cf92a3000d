#include "map/kernel/FrameActionQueue.h"

#include <utility>

#include "base/Guard.h"

namespace Qelt::Map {

void FrameActionQueue::AddAction(std::unique_ptr<FrameAction> action, bool addFirst) {
    Link(addFirst ? actions_.begin() : actions_.end(), std::move(action));
}

void FrameActionQueue::AddActions(std::vector<std::unique_ptr<FrameAction>> actions, bool addFirst) {
    for (auto& action : actions) AddAction(std::move(action), addFirst);
}

FrameAction* FrameActionQueue::FindAction(int64_t key) const {
    const std::optional<Position> node = FindActionPos(key);
    return node ? (*node)->get() : nullptr;
}

std::optional<FrameActionQueue::Position> FrameActionQueue::FindActionPos(int64_t key) const {
    const auto found = actionMap_.find(key);
    return found == actionMap_.end() ? std::nullopt : std::optional(found->second);
}

bool FrameActionQueue::RemoveAction(int64_t key) {
    const std::optional<Position> node = FindActionPos(key);
    if (node) ReleaseAction(*node);
    return node.has_value();
}

bool FrameActionQueue::RemoveActionsOfType(FrameActionType type) {
    return RemoveActionsIf([type](const FrameAction& action) { return action.type() == type && !action.IsRunning(); });
}

bool FrameActionQueue::RemoveActionsIf(const std::function<bool(const FrameAction&)>& isUnwanted) {
    bool removedAny = false;
    for (Position next = actions_.begin(); next != actions_.end();) {
        const Position node = next++;
        if (!isUnwanted(**node)) continue;
        ReleaseAction(node);
        removedAny = true;
    }
    return removedAny;
}

bool FrameActionQueue::Step(int64_t timeStamp) {
    if (stepping_ || actions_.empty() || actions_.front()->executeTimeStamp == timeStamp) return false;
    const Position node = actions_.begin();
    FrameAction& action = **node;

    stepping_ = &action;
    bool isFinished = false;
    const bool ranWell = Guard([&] { isFinished = action.Do(); });
    const bool wasRemoved = !std::exchange(stepping_, nullptr);

    if (wasRemoved) {
        // The action was removed during its step. `ReleaseAction` did not destroy the action, because its code was
        // still running. Destroy the action now.
        node->reset();
    } else if (!ranWell || (isFinished && !action.keepAlive())) {
        ReleaseAction(node);
    } else if (isFinished) {
        action.executeTimeStamp = timeStamp;
        actions_.splice(actions_.end(), actions_, node);
    }
    return true;
}

void FrameActionQueue::Link(Position before, std::unique_ptr<FrameAction> action) {
    // A spare node may still have an action, which `Step` will destroy. Do not reuse such a node.
    if (spareNodes_.empty() || spareNodes_.front()) spareNodes_.emplace_front();
    const Position node = spareNodes_.begin();
    *node = std::move(action);
    actions_.splice(before, spareNodes_, node);
    actionMap_.insert_or_assign((*node)->key(), node);
}

void FrameActionQueue::ReleaseAction(Position node) {
    // Remove the key only if it belongs to this action, because a later action may have the same key.
    if (FindActionPos((*node)->key()) == node) actionMap_.erase((*node)->key());
    spareNodes_.splice(spareNodes_.end(), actions_, node);
    if (node->get() == stepping_) {
        stepping_ = nullptr;
    } else {
        node->reset();
    }
}

}  // namespace Qelt::Map
