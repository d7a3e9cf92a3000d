#pragma once

#include <vector>

#include "engine/object/CallbackList.h"
#include "ui/actions/UIAction.h"

// A composite starts and ticks its children itself. A child gets no time in the tick that starts it.

namespace Qelt {

/// Holds the children that have not ended; a clone holds clones of them.
class ActionGroup : public UIAction {
public:
    explicit ActionGroup(std::vector<UIActionPtr> children = {}) : children_(std::move(children)) {}
    ActionGroup(const ActionGroup& other);

    void AddAction(UIActionPtr ac) { children_.push_back(std::move(ac)); }

protected:
    std::vector<UIActionPtr> children_;
};

/// One child after the other; each reads its start values when its turn comes.
class Sequence : public Cloneable<Sequence, ActionGroup> {
public:
    using Cloneable::Cloneable;

    /// The children that have not ended, the running one among them.
    int GetLastActionCount() const { return static_cast<int>(children_.size()); }

private:
    void Tick(float dt) override;
};

/// All children side by side. It ends with the last of them, so never if it has none.
class Together : public Cloneable<Together, ActionGroup> {
public:
    using Cloneable::Cloneable;

private:
    void Tick(float dt) override;
};

/// Runs the action, and then fresh clones of it, `count` times in all.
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

/// Calls its listeners in its first tick. Clones share them.
class CallFunc : public Cloneable<CallFunc> {
public:
    using CallFuncEvent = CallbackList<>;

    explicit CallFunc(Callback<> call = {}) { mCallBack->Add(std::move(call)); }

    const std::shared_ptr<CallFuncEvent> mCallBack = std::make_shared<CallFuncEvent>();

private:
    void Tick(float dt) override;
};

/// Runs `SrcAc` for as long as `tarAc`, which runs elsewhere, has not ended. Clones share both.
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
