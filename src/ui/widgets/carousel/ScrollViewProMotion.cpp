// The scrolling of a `ScrollViewPro` by drags, flings and jumps. All of them are animations in unscaled time.

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/loop/Time.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/carousel/ScrollViewPro.h"

namespace {

constexpr float kDragGain = 2.35f;
/// The list follows each movement of the finger within this time.
constexpr float kTrailSeconds = 0.1f;
constexpr float kShortestFlingSeconds = 0.2f;
constexpr float kSlowJumpSeconds = 0.75f;
constexpr float kNearJumpSeconds = 0.3f;
// Lets `elapsed` grow in each step, even if no time has passed. `EachFrame` relies on this,
// because it takes an `elapsed` of 0 for a motion that has just been started.
constexpr float kShortestStepSeconds = 0.001f;
/// The tolerance for positions in the window.
constexpr float kRoundingUnits = 0.1f;

}  // namespace

void ScrollViewPro::ScrollByDragsOf(SceneObject& object) {
    const auto listenOnce = [](Qelt::UIEvent& event, const Qelt::UIEvent::Listener& listener) {
        // A listener added twice would handle each drag event twice.
        if (!event.Contains(listener)) event.Add(listener);
    };
    Qelt::EventTriggerListener& listener = *Qelt::EventTriggerListener::Get(&object);
    listenOnce(listener.onBeginDrag(), Bind(this, &ScrollViewPro::onDragStart));
    listenOnce(listener.onDrag(), Bind(this, &ScrollViewPro::onDrag));
    listenOnce(listener.onEndDrag(), Bind(this, &ScrollViewPro::onDragEnd));
}

void ScrollViewPro::onDragStart(Ref<SceneObject>, const PointerEvent& event) {
    if (!enableDrag) return;
    dragPointer_ = event.pointerId;
    degreesPerSecond_ = 0;
    if (canMove) {
        isCompleteMove_ = false;
        onStartMove.Invoke();
    }
    dragStartAngle_ = realAngle_;
    dragStartPoint_ = PointInWindow(event);
}

// If the position cannot be converted, returns the start of the drag, so that `DraggedAngle`
// becomes 0.
Vector2 ScrollViewPro::PointInWindow(const PointerEvent& event) const {
    return parent->GetComponent<UiRect>()->ScreenToLocal(event.position, event.pressCamera).value_or(dragStartPoint_);
}

// Converts the movement along the list to degrees on a circle of `radius_`: with a radius of 300
// and a `dragMult_` of 0, 60 units are 0.2 radians or 11.5 degrees, which `kDragGain` raises to
// about 27.
float ScrollViewPro::DraggedAngle(const PointerEvent& event) const {
    if (radius_ == 0) return 0;
    const float way = (PointInWindow(event) - dragStartPoint_)[IsHorizontal() ? 0 : 1];
    const bool isReversed = listDirection == Direction::horizontalLeft || listDirection == Direction::verticallyDown;
    return (dragMult_ + 1) * way / radius_ * Maths::kRadiansToDegrees * (isReversed ? -kDragGain : kDragGain);
}

int ScrollViewPro::IndexInFrontAt(float angle) const {
    // The extra 0.001 absorbs rounding errors just below a whole item. At -75 with 30 degrees per
    // item, floor(1.001 + 2.5) gives item 3.
    return Wrapped(Maths::FloorToInt(1.001f - WithinEnds(angle) / angleSpace_));
}

void ScrollViewPro::onDrag(Ref<SceneObject>, const PointerEvent& event) {
    if (!enableDrag || !canMove || dragPointer_ != event.pointerId) return;
    // Lets the finger pull the list beyond its ends without the braking in `Advance`.
    isCompleteMove_ = true;
    const float pulled = dragStartAngle_ + DraggedAngle(event);
    // Beyond an end, the list follows only part of the pull: 40 degrees past the start become 20
    // with a `dragStopValue_` of 0.5.
    tweenAngle({kTrailSeconds, Maths::Mix(WithinEnds(pulled), pulled, dragStopValue_), Method::EASE_OUT});
}

void ScrollViewPro::onDragEnd(Ref<SceneObject>, const PointerEvent& event) {
    if (dragPointer_ != event.pointerId) return;
    // Precedes the next check, so that no finger stays recorded if dragging was disabled in the
    // meantime.
    dragPointer_.reset();
    if (!enableDrag || !canMove) return;
    isCompleteMove_ = false;

    const auto isWithinEnds = [&](float angle) { return connectBeginEnd || (angle >= LowestAngle() && angle <= 0); };
    const float dragged = DraggedAngle(event);
    // With a `slideMult_` of 1, adds the distance of one second at the last speed. From -30, a
    // drag by -20 at -90 degrees per second leads to -140. The rounding below continues in the
    // direction of the drag, to -150 at 30 degrees per item. A target beyond an end is not
    // rounded, because the fling brakes at the end anyway.
    float target = dragStartAngle_ + dragged + slideMult_ * degreesPerSecond_ * (dragMult_ + 1);
    if (isWithinEnds(target))
        target = (dragged < 0 ? std::floor(target / angleSpace_) : std::ceil(target / angleSpace_)) * angleSpace_;
    curIndex = IndexInFrontAt(target);

    if (isWithinEnds(angle_)) {
        tweenAngle({std::abs(angle_ - target) / 360 + kShortestFlingSeconds, target, Method::EASE_OUT,
                    /*notifiesStop=*/true, connectBeginEnd ? Afterwards::Wrap : Afterwards::SpringBack});
    } else {
        moveComplete();
        // `motion_` is set here: `angle_` is beyond an end, so `moveComplete` has started a
        // motion.
        motion_->notifiesStop = true;
    }
}

// Ends a drag that was interrupted because the list was deactivated or because the dragged instance was replaced.
// Inactive objects do not receive the end of a drag.
void ScrollViewPro::EndInterruptedDrag() {
    const bool wasDragged = std::exchange(dragPointer_, std::nullopt).has_value();
    if (wasDragged && canMove) tweenToIndex(IndexInFrontAt(angle_), /*moveslow=*/false);
}

void ScrollViewPro::WhenWheelTurned(const PointerEvent& event) {
    if (!enableDrag || !canMove) return;
    // Continues from the target of a running jump, so that quick notches add up. While braking,
    // `to` is not a position.
    const float from = motion_ && !motion_->isBraking ? motion_->to : angle_;
    const float target = WithinEnds(from + (event.wheel.y - event.wheel.x) * angleSpace_);
    curIndex = IndexInFrontAt(target);
    JumpSmoothly(kNearJumpSeconds, target, Method::EASE_OUT);
}

void ScrollViewPro::tweenToIndex(int index, bool moveslow) {
    float target = AngleOf(index);
    if (connectBeginEnd) {
        // Brings the angle within one pass of the list, so that the nearest occurrence of the item
        // is among the three candidates. With 10 items of 30 degrees, a jump from item 10 at -270
        // to item 1 chooses -300, which is 30 degrees away, instead of 0.
        resetCurAngle();
        curIndex = IndexInFrontAt(target);
        const float round = angleSpace_ * static_cast<float>(maxNum_);
        target = std::ranges::min({target + round, target, target - round}, {},
                                  [&](float candidate) { return std::abs(candidate - angle_); });
    } else {
        target = Maths::Clamp(target, angleMin(), 0);
        curIndex = IndexInFrontAt(target);
        if (moveslow) return JumpSmoothly(kSlowJumpSeconds, target, Method::EASE_OUT);
    }
    // If the list is already at the target, the time is 0. `EachFrame` then ends the motion in its
    // next step, and `onStopMove` is still invoked.
    JumpSmoothly(tweenToIndexTime * std::abs(angle_ - target) / 360, target, Method::EASE_IN_OUT);
}

void ScrollViewPro::tweenToNear(int index, bool isBottom) {
    // At the trailing edge, the rest of the window lies before the item: with a window of 270 and
    // 60 degrees per item, item 6 is at the front at -300 and at the trailing edge at -90.
    const float target = AngleOf(index) + (isBottom ? angleWindow_ - angleSpace_ : 0);
    JumpSmoothly(kNearJumpSeconds, Maths::Clamp(target, angleMin(), 0), Method::EASE_IN_OUT);
}

// If the item sticks out of the window, scrolls until the item is completely visible. In a vertical list, the item is
// then at the edge that cut it off. In a horizontal list, the item is then at the opposite edge.
void ScrollViewPro::fullDisplayItem(int index) {
    const Ref<UiRect> window = parent->GetComponent<UiRect>();
    if (!window) return;
    const int axis = IsHorizontal() ? 0 : 1;
    std::optional<bool> sticksOutAbove;
    for (const Instance& instance : pool_) {
        if (instance.index != index) continue;
        const Rect item = instance.object->GetComponent<UiRect>()->ExtentIn(*parent);
        const float above = item.Max()[axis] - window->LocalRect().Max()[axis];
        const float below = window->LocalRect().Min()[axis] - item.Min()[axis];
        // In a short endless list, two instances may show the item. It is enough if one instance is completely visible.
        if (std::max(above, below) < kRoundingUnits) return;
        if (!sticksOutAbove) sticksOutAbove = above > kRoundingUnits;
    }
    const bool toTrailingEdgeFromAbove =
        listDirection == Direction::horizontalLeft || listDirection == Direction::verticallyTop;
    if (sticksOutAbove) tweenToNear(index, toTrailingEdgeFromAbove == *sticksOutAbove);
}

void ScrollViewPro::SetDynamic(bool isDynamic) {
    if (SetIfNew(isDynamicList, isDynamic)) tweenToIndex(curIndex, /*moveslow=*/true);
}

void ScrollViewPro::JumpSmoothly(float seconds, float to, Method method) {
    isCompleteMove_ = true;
    tweenAngle({seconds, to, method, /*notifiesStop=*/true});
}

void ScrollViewPro::tweenAngle(Motion motion) {
    // A motion that replaces another keeps the time of the last step. Otherwise, frequent drag
    // events would discard the time that has passed since then.
    if (!motion_) lastStepTime_ = Time::UnscaledSeconds();
    motion.from = angle_;
    motion_ = motion;
}

void ScrollViewPro::EachFrame() {
    if (!motion_) return;
    const double now = Time::UnscaledSeconds();
    const float seconds = static_cast<float>(now - std::exchange(lastStepTime_, now));
    motion_->elapsed += std::max(seconds, kShortestStepSeconds);
    if (motion_->elapsed >= motion_->seconds) return EndMotion();

    const float progress = Eased(motion_->method, motion_->elapsed / motion_->seconds);
    if (progress > nearStopProgress_ && std::exchange(motion_->notifiesStop, false)) {
        stopPending_ = true;
        nearComplete();
        // The listener may have removed the motion, as `set_index` does, or started a new one,
        // whose `elapsed` is 0. Going on would access an empty `motion_` or apply the old progress
        // to the new motion.
        const bool listenerTookOver = !motion_ || motion_->elapsed == 0;
        if (listenerTookOver) return;
    }
    Advance(progress, seconds);
    set_angle(angle_);
}

void ScrollViewPro::Advance(float progress, float seconds) {
    Motion& motion = *motion_;
    const float value = Maths::Mix(motion.from, motion.to, progress);
    const float step = motion.isBraking ? value : value - angle_;
    // In the frame in which an animation starts, no time has passed, so there is no speed to measure.
    if (seconds > 0) degreesPerSecond_ = step / seconds;
    angle_ = motion.isBraking ? angle_ + step : value;
    if (connectBeginEnd || isCompleteMove_ || motion.isBraking || (angle_ >= LowestAngle() && angle_ <= 0)) return;

    isCompleteMove_ = true;
    // The fling has passed an end. Its last step becomes the initial step of the braking and falls
    // linearly to 0: after a step of -6, the list moves by -3 per frame halfway through
    // `brakeTime`.
    motion = {brakeTime, 0, Method::LINEAR, motion.notifiesStop, motion.afterwards, /*from=*/step};
    motion.isBraking = true;
    angle_ += step;
}

void ScrollViewPro::EndMotion() {
    // Removed before the callbacks, so that a motion found afterwards must come from a listener.
    const Motion ended = *std::exchange(motion_, std::nullopt);
    degreesPerSecond_ = 0;
    if (!ended.isBraking) angle_ = ended.to;
    set_angle(angle_);
    // Still set if no frame fell between `nearStopProgress_` and the end, for example in a motion
    // with a duration of 0.
    if (ended.notifiesStop) nearComplete();
    if (std::exchange(stopPending_, false)) nearComplete();

    const bool listenerTookOver = motion_.has_value();
    if (ended.afterwards == Afterwards::SpringBack && !listenerTookOver) moveComplete();
    if (ended.afterwards == Afterwards::Wrap && !listenerTookOver) resetCurAngle();
}

void ScrollViewPro::moveComplete() {
    // A list that fits its window returns to the start, even if the extra item of a dynamic list
    // makes `LowestAngle` negative.
    const float target = FitsWindow() ? 0 : Maths::Clamp(angle_, LowestAngle(), 0);
    if (target == angle_) return;
    isCompleteMove_ = true;
    tweenAngle({dragBackTime, target, Method::EASE_OUT});
}

// Subtracts full passes through an endless list from the angle. The list looks the same afterwards.
void ScrollViewPro::resetCurAngle() {
    if (maxNum_ <= 0) return;
    const float period = angleSpace_ * static_cast<float>(maxNum_);
    // `std::fmod` keeps the sign of the angle: with a period of 300, -700 becomes -100, and 50
    // becomes 50 - 300 = -250. The result is above -300 and at most 0.
    const float rest = std::fmod(realAngle_, period);
    realAngle_ = angle_ = rest > 0 ? rest - period : rest;
}

void ScrollViewPro::nearComplete() {
    if (maxNum_ <= 0) return;
    const int nearest = Maths::RoundToInt(-WithinEnds(realAngle_) / angleSpace_) + 1;
    // A `NormalList` reports the item nearest to the leading edge: -100 at 60 degrees per item
    // rounds to 2 items, which gives item 3. The other layouts report `curIndex`, which follows
    // the target of the motion.
    onStopMove.Invoke(type == DragCycleGroupType::NormalList ? Wrapped(nearest) : curIndex);
}
