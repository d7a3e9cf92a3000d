/*
 * Advances an action one step at a time, with `nextChild_` as the only progress marker: -1 before
 * the first step, then the index of the child to run.
 */
#include "map/kernel/FrameAction.h"

namespace Qelt::Map {

void FrameAction::AddChildActions(std::vector<std::unique_ptr<FrameAction>> actions) {
    for (auto& action : actions) AddChildAction(std::move(action));
}

bool FrameAction::Do() {
    if (nextChild_ < 0) {
        DoImpl();
        if (childActions_.empty()) return true;
        nextChild_ = 0;
        return false;
    }
    // All children have finished, so this call is a restart. An action that never gets children
    // stays at -1 and repeats the first branch instead.
    if (!IsRunning()) {
        OnFinish();
        nextChild_ = 0;
        DoImpl();
    } else if (isEnabled() && childActions_[nextChild_]->Do()) {
        ++nextChild_;
    }
    return !IsRunning() || !isEnabled();
}

void FrameAction::RunToEnd() {
    while (!Do()) continue;
}

}  // namespace Qelt::Map
