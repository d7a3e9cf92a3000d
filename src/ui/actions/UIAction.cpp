/*
 * Runs the life cycle of an action: the start stores the target and calls `Begin`, and each
 * `Update` ticks until the action marks itself as ended. For a timed action, the start calls
 * `Capture`, and each tick calls `Apply` with a progress that rises linearly to 1.
 */
#include "ui/actions/UIAction.h"

#include <algorithm>

#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {

UIAction::UIAction(const UIAction& other)
    : mName(other.mName), mTag(other.mTag), target_(other.target_), isEnd_(other.isEnd_), isStart_(other.isStart_) {}

void UIAction::StartWithGameObject(Ref<SceneObject> obj) {
    if (paused_) return;
    target_ = obj;
    isStart_ = true;
    // Must be set before `Begin`, which may already stop the action.
    isEnd_ = !obj;
    if (obj) Begin(*obj);
}

bool UIAction::Update(float dt) {
    if (paused_) return false;
    if (!target_) Stop();
    if (isEnd_) return false;
    Tick(dt);
    return true;
}

UIActionPtr UIAction::Clone() const { return UIActionPtr(new UIAction(*this)); }

float UIAction::GetDeltaTime() const { return unscaled_ ? Time::UnscaledDelta() : Time::Delta(); }

UICostantAction::UICostantAction(const UICostantAction& other)
    : UIAction(other),
      duration_(other.duration_),
      elapsed_(other.clonedTime_ == ClonedTime::Kept ? other.elapsed_ : 0),
      clonedTime_(other.clonedTime_) {}

UIActionPtr UICostantAction::Clone() const { return UIActionPtr(new UICostantAction(*this)); }

void UICostantAction::Begin(SceneObject& target) {
    Capture(target);
    if (duration_ <= 0 && !IsEnd()) Tick(0);
}

void UICostantAction::Tick(float dt) {
    // The cap makes the comparison below exact. With a duration of 0.1 and ticks of 0.06,
    // `elapsed_` becomes 0.06 and then 0.1, not 0.12.
    elapsed_ = std::min(elapsed_ + dt, duration_);
    const bool over = duration_ <= 0 || elapsed_ == duration_;
    Apply(over ? 1 : elapsed_ / duration_);
    if (over) Stop();
}

}  // namespace Qelt
