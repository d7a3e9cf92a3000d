#pragma once

#include <vector>

#include "engine/object/CallbackList.h"
#include "ui/actions/UIAction.h"

// A composite action starts and updates its children, so do not pass the children to `UIActionMgr`. A child is not
// updated in the tick that starts it, but from the next tick on.

namespace Qelt {

/// The base of actions with several children. Children that have ended are removed. `Clone` also clones the children.
class ActionGroup : public UIAction {
public:
    explicit ActionGroup(std::vector<UIActionPtr> children = {}) : children_(std::move(children)) {}
    ActionGroup(const ActionGroup& other);

    void AddAction(UIActionPtr ac) { children_.push_back(std::move(ac)); }

protected:
    std::vector<UIActionPtr> children_;
};

/// Runs the children one after the other. Each child reads its start values when it starts.
class Sequence : public Cloneable<Sequence, ActionGroup> {
public:
    using Cloneable::Cloneable;

    /// Returns the number of remaining children, including the running child.
    int GetLastActionCount() const { return static_cast<int>(children_.size()); }

private:
    void Tick(float dt) override;
};

/// Runs all children at the same time, and ends when the last child has ended. Never ends if there are no children.
class Together : public Cloneable<Together, ActionGroup> {
public:
    using Cloneable::Cloneable;

private:
    void Tick(float dt) override;
};

/// Runs an action `count` times.
class Repeat : public Cloneable<Repeat> {
public:
    static constexpr int kForever = -1;

    Repeat(UIActionPtr ac, int count) : current_(ac), pristine_(ac->Clone()), runsLeft_(count) {}
    Repeat(const Repeat& other);

private:
    void Begin(SceneObject& target) override;
    void Tick(float dt) override;

    UIActionPtr current_;
    UIActionPtr pristine_;
    int runsLeft_;
};

struct DelayAction : Cloneable<DelayAction, UICostantAction> {
    explicit DelayAction(float time) : Cloneable(time) {}
};

struct EmptyAnimation : Cloneable<EmptyAnimation, UICostantAction> {
    explicit EmptyAnimation(float time) : Cloneable(time) {}
};

/// Invokes `mCallBack` in its first tick. Clones share the callbacks.
class CallFunc : public Cloneable<CallFunc> {
public:
    using CallFuncEvent = CallbackList<>;

    explicit CallFunc(Callback<> call = {}) { mCallBack->Add(std::move(call)); }

    const std::shared_ptr<CallFuncEvent> mCallBack = std::make_shared<CallFuncEvent>();

private:
    void Tick(float dt) override;
};

/// Runs `SrcAc` until `SrcAc` or `tarAc` has ended. The caller must run `tarAc`. Clones share both actions.
class BindAction : public Cloneable<BindAction> {
public:
    BindAction(UIActionPtr SrcAc, UIActionPtr tarAc) : source_(std::move(SrcAc)), watched_(std::move(tarAc)) {}

private:
    void Begin(SceneObject& target) override;
    void Tick(float dt) override;

    UIActionPtr source_;
    UIActionPtr watched_;
};

}  // namespace Qelt
