#pragma once

#include <memory>
#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace Qelt {

enum class ActionType { ACT_INSTANT, ACT_COSTANT };

class UIAction;
using UIActionPtr = std::shared_ptr<UIAction>;

/// An animation of one scene object. `UIActionMgr` or a composite action updates the animation once a frame, until the
/// animation ends or the target is destroyed.
class UIAction {
public:
    UIAction() = default;
    virtual ~UIAction() = default;

    /// Sets the target and reads the start values. Does nothing if the action is paused.
    void StartWithGameObject(Ref<SceneObject> obj);
    /// Returns false without a tick if the action is paused or has ended. Ends the action if its target is destroyed.
    bool Update(float dt);
    /// Does not mark the children of a composite action as ended.
    void Stop() { isEnd_ = true; }
    /// The clone is not paused and uses scaled time.
    virtual UIActionPtr Clone() const;

    bool IsEnd() const { return isEnd_; }
    bool IsStart() const { return isStart_; }
    Ref<SceneObject> GetTarget() const { return target_; }
    bool GetPause() const { return paused_; }
    void SetPause(bool paused) { paused_ = paused; }
    /// Has no effect on a child of a composite action. The composite action passes its own time to its children.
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

/// Implements `Clone` with the copy constructor of `Action`.
template <class Action, class Base = UIAction>
class Cloneable : public Base {
public:
    using Base::Base;
    UIActionPtr Clone() const override { return std::make_shared<Action>(static_cast<const Action&>(*this)); }
};

/// An action with a fixed duration and linear progress. If the duration is 0, the action ends when it is started.
class UICostantAction : public UIAction {
public:
    explicit UICostantAction(float time = 0) : duration_(time) {}
    UIActionPtr Clone() const override;

    float GetDuration() const { return duration_; }
    void SetDuration(float time) { duration_ = time; }

protected:
    /// Whether a clone keeps the elapsed time or starts at 0.
    enum class ClonedTime { Kept, Reset };
    UICostantAction(float time, ClonedTime clonedTime) : duration_(time), clonedTime_(clonedTime) {}
    UICostantAction(const UICostantAction& other);

    /// Reads the start values. An override may stop the action, for example if the target lacks a component.
    virtual void Capture(SceneObject& /*target*/) {}
    /// At the end of the duration, `progress` is exactly 1.
    virtual void Apply(float /*progress*/) {}

private:
    void Begin(SceneObject& target) final;
    void Tick(float dt) final;

    float duration_;
    float elapsed_ = 0;
    ClonedTime clonedTime_ = ClonedTime::Kept;
};

}  // namespace Qelt
