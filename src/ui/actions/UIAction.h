#pragma once

#include <memory>
#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace Qelt {

enum class ActionType { ACT_INSTANT, ACT_COSTANT };

class UIAction;
using UIActionPtr = std::shared_ptr<UIAction>;

/// A motion of one scene object: started on its target, ticked once a frame, ended when its work is done or the target
/// is gone. `UIActionMgr` runs it, or the composite action that holds it.
class UIAction {
public:
    UIAction() = default;
    virtual ~UIAction() = default;

    /// Binds the target and reads the start values from it. A paused action ignores this.
    void StartWithGameObject(Ref<SceneObject> obj);
    /// False, and nothing is done, when the action is paused, has ended or has lost its target.
    bool Update(float dt);
    /// The children of a composite stay where they are.
    void Stop() { isEnd_ = true; }
    /// The clone is neither paused nor on unscaled time.
    virtual UIActionPtr Clone() const;

    bool IsEnd() const { return isEnd_; }
    bool IsStart() const { return isStart_; }
    Ref<SceneObject> GetTarget() const { return target_; }
    bool GetPause() const { return paused_; }
    void SetPause(bool paused) { paused_ = paused; }
    /// Counts only on the action that the manager runs: a composite passes its own time on.
    void SetUnScaleTime(bool unscaled) { unscaled_ = unscaled; }
    float GetDeltaTime() const;

    std::string mName;
    int mTag = 0;

protected:
    UIAction(const UIAction& other);

    virtual void Begin(SceneObject& /*target*/) {}
    virtual void Tick(float /*dt*/) {}

private:
    Ref<SceneObject> target_;
    bool isEnd_ = false;
    bool isStart_ = false;
    bool paused_ = false;
    bool unscaled_ = false;
};

/// Gives the class `Action` a `Clone` that is its copy.
template <class Action, class Base = UIAction>
class Cloneable : public Base {
public:
    using Base::Base;
    UIActionPtr Clone() const override { return std::make_shared<Action>(static_cast<const Action&>(*this)); }
};

/// An action that takes a set time, at an even pace. With no time to take it ends at its target as it starts.
class UICostantAction : public UIAction {
public:
    explicit UICostantAction(float time = 0) : duration_(time) {}
    UIActionPtr Clone() const override;

    float GetDuration() const { return duration_; }
    void SetDuration(float time) { duration_ = time; }

protected:
    /// Whether a clone goes on from the elapsed time or begins at 0.
    enum class ClonedTime { Kept, Reset };
    UICostantAction(float time, ClonedTime clonedTime) : duration_(time), clonedTime_(clonedTime) {}
    UICostantAction(const UICostantAction& other);

    /// Reads the start values, or stops the action if the target cannot give them.
    virtual void Capture(SceneObject& /*target*/) {}
    /// The last call has exactly 1.
    virtual void Apply(float /*progress*/) {}

private:
    void Begin(SceneObject& target) final;
    void Tick(float dt) final;

    float duration_;
    float elapsed_ = 0;
    ClonedTime clonedTime_ = ClonedTime::Kept;
};

}  // namespace Qelt
