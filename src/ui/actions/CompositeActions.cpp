/*
 * Runs actions from inside other actions. A parent starts its children with its own target, passes
 * its `dt` on to them and checks after each update whether they have ended. The parents differ in
 * when they start the next child and when they stop themselves.
 */
#include "ui/actions/CompositeActions.h"

#include "engine/scene/SceneObject.h"

namespace Qelt {

ActionGroup::ActionGroup(const ActionGroup& other) : UIAction(other) {
    for (const UIActionPtr& child : other.children_) children_.push_back(child->Clone());
}

void Sequence::Tick(float dt) {
    if (!children_.empty() && children_.front()->IsStart()) {
        // This copy of the pointer keeps the child alive even if one of its callbacks changes
        // `children_`.
        const UIActionPtr child = children_.front();
        child->Update(dt);
        if (child->IsEnd()) children_.erase(children_.begin());
    }
    // The next child starts in the tick in which the previous one ended, but time left over from
    // that tick is not passed on. An empty sequence stops here in its first tick.
    if (children_.empty())
        Stop();
    else if (!children_.front()->IsStart())
        children_.front()->StartWithGameObject(GetTarget());
}

void Together::Tick(float dt) {
    // Decided once for the whole tick, which either starts children or updates them. After a
    // callback adds a child, the next tick only starts that child, and the running ones pause for
    // that tick.
    const bool allStarted = std::ranges::all_of(children_, &UIAction::IsStart);
    // A child's callback may add children, so do not use iterators.
    for (size_t index = 0, count = children_.size(); index < count; ++index) {
        const UIActionPtr child = children_[index];
        if (allStarted)
            child->Update(dt);
        else if (!child->IsStart())
            child->StartWithGameObject(GetTarget());
    }
    if (allStarted && std::erase_if(children_, std::mem_fn(&UIAction::IsEnd)) > 0 && children_.empty()) Stop();
}

// Also clones the running action. Otherwise both `Repeat` objects would tick the same action.
Repeat::Repeat(const Repeat& other)
    : Cloneable(other), current_(other.current_->Clone()), pristine_(other.pristine_), runsLeft_(other.runsLeft_) {}

void Repeat::Begin(SceneObject&) {
    if (runsLeft_ == 0) Stop();
}

void Repeat::Tick(float dt) {
    if (current_->IsStart()) {
        current_->Update(dt);
        if (!current_->IsEnd()) return;
        // A negative count skips the countdown and so repeats forever. With a count of 2, the
        // first end leaves 1 and goes on to a new clone, and the second end leaves 0 and stops.
        if (runsLeft_ > 0 && --runsLeft_ == 0) return Stop();
        current_ = pristine_->Clone();
    }
    current_->StartWithGameObject(GetTarget());
}

void CallFunc::Tick(float) {
    mCallBack->Invoke();
    Stop();
}

void BindAction::Begin(SceneObject& target) {
    if (!source_ || !watched_) Stop();
    if (source_) source_->StartWithGameObject(target);
}

void BindAction::Tick(float dt) {
    if (!source_->IsEnd() && !watched_->IsEnd()) {
        source_->Update(dt);
        return;
    }
    // The source may still be running if the watched action ended first, so it is stopped here
    // too.
    source_->Stop();
    Stop();
}

}  // namespace Qelt
