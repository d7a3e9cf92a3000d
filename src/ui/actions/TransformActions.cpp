/*
 * Animates placement, the corners of a skewed image and the global time scale. Each action records
 * the starting value in `Capture`, when it starts, and `Apply` computes the current value from
 * that start, the destination and the progress. No step builds on the previous one, so errors do
 * not add up. If a needed component is missing, `Capture` logs a warning and stops the action.
 */
#include "ui/actions/TransformActions.h"

#include "base/Log.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "ui/widgets/UISkewImage.h"

namespace Qelt {

// Rotations and relative moves pass `Reset`, while absolute moves and all scalings pass `Kept`.
PlacementAction::PlacementAction(Value value, Way way, Vector3 amount, float time)
    : UICostantAction(time, value == Value::Rotation || (value == Value::Position && way == Way::By)
                                ? ClonedTime::Reset
                                : ClonedTime::Kept),
      value_(value),
      way_(way),
      amount_(amount) {}

void PlacementAction::Capture(SceneObject& target) {
    rect_ = target.GetComponent<UiRect>();
    // Scale is read from and written to the object itself, so it works without a rect. Rotation is
    // refused without one.
    if (!rect_ && value_ != Value::Scale) {
        Log::Warning("MoveTo Action Need RectTransform component.");
        return Stop();
    }
    switch (value_) {
        case Value::Position: origin_ = Vector3::FromXY(rect_->AnchoredPosition()); break;
        case Value::Scale: origin_ = target.LocalScale(); break;
        case Value::Rotation: origin_ = target.LocalEulerAngles(); break;
    }
}

void PlacementAction::Apply(float progress) {
    // A relative action adds to the recorded start, not to the current value. From 10 by 5, the
    // destination is 15 in every step.
    const Vector3 destination = way_ == Way::To ? amount_ : origin_ + amount_;
    // Uses the destination itself at the end, so rounding in `Mix` cannot leave the target
    // slightly off.
    const Vector3 now = progress == 1 ? destination : Mix(origin_, destination, progress);
    switch (value_) {
        case Value::Position: return rect_->SetAnchoredPosition(now.XY());
        case Value::Scale: return GetTarget()->SetLocalScale(now);
        case Value::Rotation: return GetTarget()->SetLocalEulerAngles(now);
    }
}

// `leftPos` and `rightPos` are the top corners. The order here must match the one in `Capture`, or
// corners would be blended with the wrong partners.
SkewTo::SkewTo(Vector3 leftPos, Vector3 rightPos, Vector3 leftBottom, Vector3 rightBottom, float time)
    : Cloneable(time, ClonedTime::Reset), destination_{leftPos, rightPos, leftBottom, rightBottom} {}

void SkewTo::Capture(SceneObject& target) {
    image_ = target.GetComponent<UISkewImage>();
    if (!image_) {
        Log::Warning("MoveTo Action Need UISkewImage component.");
        // Returns before the corners are read, because there is no image to read them from.
        return Stop();
    }
    origin_ = {image_->OffsetLeftTop(), image_->OffsetRightTop(), image_->OffsetLeftButtom(),
               image_->OffsetRightButtom()};
}

void SkewTo::Apply(float progress) {
    image_->SetOffsetLeftButtom(Lerp(origin_.leftBottom, destination_.leftBottom, progress));
    image_->SetOffsetRightButtom(Lerp(origin_.rightBottom, destination_.rightBottom, progress));
    image_->SetOffsetLeftTop(Lerp(origin_.leftTop, destination_.leftTop, progress));
    image_->SetOffsetRightTop(Lerp(origin_.rightTop, destination_.rightTop, progress));
}

void TimeScaleTo::Capture(SceneObject&) { origin_ = Time::Scale(); }

// Time scale is not a property of the target, so two of these actions running together would
// overwrite each other's value.
void TimeScaleTo::Apply(float progress) { Time::SetScale(Maths::Lerp(origin_, destination_, progress)); }

}  // namespace Qelt
