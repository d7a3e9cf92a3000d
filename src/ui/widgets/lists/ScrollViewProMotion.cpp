// How a `ScrollViewPro` moves: drags, flings and animated jumps, all through one tween of its angle.

#include <algorithm>

#include "engine/loop/Time.h"
#include "engine/ui/UiRect.h"
#include "ui/widgets/lists/ScrollViewPro.h"

namespace {

/// Of the angle under which the pointer's way, in pixels, is seen. The list does not follow the finger one to one.
constexpr float kDragGain = 2.35f;
constexpr float kFollowSeconds = 0.1f;
// Added to the length of a fling, so that even one with hardly any way to go stays visible.
constexpr float kLeastFlingSeconds = 0.2f;
constexpr float kSlowJumpSeconds = 0.75f;
constexpr float kNudgeSeconds = 0.3f;
// Stands in when the clock has not advanced between two steps, since `Advance` divides by the
// step's length.
constexpr float kShortestStepSeconds = 0.001f;

float TurnsBetween(float from, float to) { return std::abs(to - from) / 360; }

}  // namespace

void ScrollViewPro::tweenToIndex(int index, bool moveslow) {
    EnsurePool();
    float target = AngleOf(index);
    if (connectBeginEnd) {
        // Brings the angle back into one period, so that the three candidates below are enough to
        // find the shortest way.
        resetCurAngle();
        // Taken before the target is shifted by a period, which would push the index out of 1 to
        // `_maxNum`.
        curIndex = IndexInFrontAt(target);
        const float period = angleSpace * static_cast<float>(_maxNum);
        // With 10 items at 60 degrees the period is 600. From item 10 at -540 to item 1, the
        // candidates 600, 0 and -600 are 1140, 540 and 60 away, so the list goes on to -600.
        target = std::ranges::min({target + period, target, target - period}, {},
                                  [&](float candidate) { return std::abs(candidate - _angle); });
    } else {
        target = Maths::Clamp(target, angleMin, angleMax);
        curIndex = IndexInFrontAt(target);
    }
    const bool slow = moveslow && !connectBeginEnd;
    // The time grows with the way: at 0.5 seconds a turn, 180 degrees take 0.25. A jump to the
    // present angle takes 0 seconds, but still passes through `FinishTween` and reports its stop.
    StartControlledMove({.to = target,
                         .seconds = slow ? kSlowJumpSeconds : tweenToIndexTime * TurnsBetween(_angle, target),
                         .method = slow ? Method::EASE_OUT : Method::EASE_IN_OUT,
                         .announcesStop = true});
}

void ScrollViewPro::tweenToNear(int index, bool isBottom) {
    EnsurePool();
    // For the trailing edge the angle stops short by the rest of the window. With an `angleSpace`
    // of 60 and a window of 240, item 7 goes to -360 + 180 = -180, where items 4 to 7 are in view.
    const float target = AngleOf(index) + (isBottom ? angleWindow - angleSpace : 0);
    StartControlledMove({.to = Maths::Clamp(target, angleMin, angleMax),
                         .seconds = kNudgeSeconds,
                         .method = Method::EASE_IN_OUT,
                         .announcesStop = true});
}

void ScrollViewPro::fullDisplayItem(int index) {
    // Hidden instances have no index and so never match. An item without an instance is not moved
    // to.
    const auto instance = std::ranges::find(itemList, std::optional(index), &Instance::index);
    const Ref<UiRect> window = parent->GetComponent<UiRect>();
    if (instance == itemList.end() || !window) return;

    const int axis = IsHorizontal() ? 0 : 1;
    const float place = instance->object->LocalPosition().XY()[axis];
    // The farthest an item's middle may be from the window's middle while it is fully in view: 150
    // for an item of 100 in a window of 400.
    const float room = (window->Size()[axis] - instance->object->GetComponent<UiRect>()->Size()[axis]) / 2;
    // As is meant, the item goes to the nearer edge in an upright list, and to the farther one in a level list.
    const bool highEndLeads =
        listDirection == (IsHorizontal() ? Direction::horizontalRight : Direction::verticallyDown);
    if (place > room)
        tweenToNear(index, /*isBottom=*/!highEndLeads);
    else if (place < -room)
        tweenToNear(index, /*isBottom=*/highEndLeads);
}

void ScrollViewPro::SetDynamic(bool isDynamic) {
    // The jump is clamped to `angleMin` and not to `LowerBound`, so switching off also leaves the
    // place of the extra item.
    if (std::exchange(isDynamicList, isDynamic) != isDynamic) tweenToIndex(curIndex, /*moveslow=*/true);
}

void ScrollViewPro::onDragStart(Ref<SceneObject>, const PointerEvent& event) {
    if (!enableDrag) return;
    isCompleteMove = false;
    if (canMove) onStartMove.Invoke();
    // The whole drag is measured from this angle and pointer position, so errors of single events
    // do not add up.
    sAngle = _realAngle;
    sx = PointerAlong(event);
}

void ScrollViewPro::onDrag(Ref<SceneObject>, const PointerEvent& event) {
    if (!enableDrag) return;
    // Marks the follow-up moves as controlled, or `tweenUpdate` would brake them as soon as the
    // finger pulls beyond an end.
    isCompleteMove = true;
    if (!canMove || itemList.empty()) return;
    const float pulled = sAngle + DraggedAngle(event);
    const float allowed = connectBeginEnd ? pulled : Maths::Clamp(pulled, LowerBound(), angleMax);
    // Beyond an end only a share of the pull counts: with `_dragStopValue` at 0.5, a pull to 40
    // leads to 20. Each event starts a short move from the current angle, which smooths the steps.
    tweenAngle({Maths::Mix(allowed, pulled, _dragStopValue), kFollowSeconds});
}

void ScrollViewPro::onDragEnd(Ref<SceneObject>, const PointerEvent& event) {
    if (!enableDrag) return;
    isCompleteMove = false;
    // Instances in the pool also mean that `angleSpace` is above 0, which the divisions below rely
    // on.
    if (!canMove || itemList.empty()) return;
    const float disAngle = DraggedAngle(event);
    const float flung = sAngle + disAngle + _slideMult * angleTimeSpeed * (_dragMult + 1);
    // Snaps onwards in the direction of the drag. With an `angleSpace` of 60, a flung angle of
    // -130 goes to -180 after a drag towards lower angles, and to -120 after any other.
    const float snapped = (disAngle < 0 ? std::floor(flung / angleSpace) : std::ceil(flung / angleSpace)) * angleSpace;
    if (connectBeginEnd) {
        curIndex = Wrapped(IndexInFrontAt(snapped));
        return Fling(snapped, Afterwards::Wrap);
    }
    const auto withinBounds = [&](float angle) { return Maths::Clamp(angle, LowerBound(), angleMax); };
    // A target beyond an end is left unsnapped on purpose: the fling then crosses the end, brakes
    // there and springs back.
    const float target = withinBounds(flung) == flung ? snapped : flung;
    curIndex = IndexInFrontAt(withinBounds(target));
    if (withinBounds(_angle) == _angle) return Fling(target, Afterwards::SpringBack);
    moveComplete();
    // Set afterwards because `moveComplete` has just replaced the move. It surely has, as the
    // angle is out of bounds here.
    tween_.move.announcesStop = true;
}

void ScrollViewPro::WhenWheelTurned(const PointerEvent& event) {
    if (!enableDrag || !canMove || itemList.empty()) return;
    // Quick notches add up from the target of the running move: two notches of +1 from -300 aim at
    // -240 and then at -180. While braking, `move.to` is a speed and must not be used so.
    const bool hasTarget = tween_.running && tween_.valueType == TweenValueType::Angle;
    float target = (hasTarget ? tween_.move.to : _angle) + (event.wheel.y - event.wheel.x) * angleSpace;
    if (!connectBeginEnd) target = Maths::Clamp(target, LowerBound(), angleMax);
    curIndex = connectBeginEnd ? Wrapped(IndexInFrontAt(target)) : IndexInFrontAt(target);
    StartControlledMove({.to = target,
                         .seconds = kNudgeSeconds,
                         .afterwards = connectBeginEnd ? Afterwards::Wrap : Afterwards::Nothing,
                         .announcesStop = true});
}

void ScrollViewPro::tweenAngle(const Move& move) {
    // Only a list at rest restarts the clock; otherwise its idle time would count as the first
    // step. A move that replaces another keeps the clock, so no time is lost between them.
    if (!std::exchange(tween_.running, true)) tween_.lastStepTime = Time::UnscaledSeconds();
    tween_.move = move;
    tween_.valueType = TweenValueType::Angle;
    tween_.from = _angle;
    tween_.elapsed = 0;
}

void ScrollViewPro::StartControlledMove(const Move& move) {
    isCompleteMove = true;
    tweenAngle(move);
}

void ScrollViewPro::tweenUpdate() {
    const double now = Time::UnscaledSeconds();
    const auto passed = static_cast<float>(now - std::exchange(tween_.lastStepTime, now));
    const float seconds = passed == 0 ? kShortestStepSeconds : passed;
    tween_.elapsed += seconds;
    if (tween_.elapsed >= tween_.move.seconds) return FinishTween(seconds);

    const float eased = Eased(tween_.move.method, tween_.elapsed / tween_.move.seconds);
    // The flag is cleared before the handlers run, so a move that a handler starts keeps its own.
    if (eased > _nearStopProgress && std::exchange(tween_.move.announcesStop, false)) {
        tween_.repeatsStop = true;
        nearComplete();
        // The step just added was above 0, so an elapsed time of 0 can only come from a new move.
        // Going on would apply the old move's progress to it.
        const bool handlerTookOver = !tween_.running || tween_.elapsed == 0;
        if (handlerTookOver) return;
    }
    Advance(eased, seconds);
    const bool beyondAnEnd = !connectBeginEnd && (_angle > angleMax || _angle < LowerBound());
    // Only a fling gets here: the other moves set `isCompleteMove` when they start.
    if (beyondAnEnd && !isCompleteMove && tween_.valueType == TweenValueType::Angle) Brake();
    set_angle(_angle);
}

void ScrollViewPro::Advance(float eased, float seconds) {
    const float value = Maths::Mix(tween_.from, tween_.move.to, eased);
    const bool braking = tween_.valueType == TweenValueType::AngleSpeed;
    // Needs the angle from before this step, so it must stay above the update of `_angle`.
    angleSpeed = braking ? value : value - _angle;
    angleTimeSpeed = angleSpeed / seconds;
    _angle = braking ? _angle + angleSpeed : value;
}

void ScrollViewPro::Brake() {
    // The move's `afterwards` is kept: once the speed has run down to 0 within `brakeTime`, a
    // fling's `SpringBack` still brings the list back.
    isCompleteMove = true;
    tween_.valueType = TweenValueType::AngleSpeed;
    tween_.from = angleSpeed;
    tween_.elapsed = 0;
    tween_.move.to = 0;
    tween_.move.seconds = brakeTime;
    tween_.move.method = Method::LINEAR;
    _angle += angleSpeed;
}

void ScrollViewPro::FinishTween(float seconds) {
    // Must come before the callbacks, since the check below takes a running tween as a sign that a
    // handler began another move.
    tween_.running = false;
    // A move's last step leaves the measured speed as it was, for the fling that may follow.
    if (tween_.valueType == TweenValueType::Angle)
        _angle = tween_.move.to;
    else
        Advance(1, seconds);
    // Both flags are taken before anything is called, so they belong to the finished move and not
    // to one started by a handler. The first is still set if the move ended before it could
    // announce its stop on the way.
    const bool announces = std::exchange(tween_.move.announcesStop, false);
    const bool repeats = std::exchange(tween_.repeatsStop, false);
    set_angle(_angle);
    if (announces) nearComplete();
    if (repeats) nearComplete();
    if (tween_.running) return;
    if (tween_.move.afterwards == Afterwards::SpringBack) return moveComplete();
    if (tween_.move.afterwards == Afterwards::Wrap) resetCurAngle();
}

float ScrollViewPro::PointerAlong(const PointerEvent& event) const { return event.position[IsHorizontal() ? 0 : 1]; }

float ScrollViewPro::DraggedAngle(const PointerEvent& event) const {
    if (_radius == 0) return 0;
    const bool backwards = listDirection == Direction::horizontalLeft || listDirection == Direction::verticallyDown;
    // The pointer's way over the radius is an angle in radians. With a radius of 191, 100 pixels
    // are 30 degrees, which the gain raises to 70.5.
    const float seen = (PointerAlong(event) - sx) / _radius * Maths::kRadiansToDegrees;
    return (_dragMult + 1) * seen * (backwards ? -kDragGain : kDragGain);
}

void ScrollViewPro::Fling(float target, Afterwards afterwards) {
    tweenAngle({.to = target,
                .seconds = TurnsBetween(_angle, target) + kLeastFlingSeconds,
                .afterwards = afterwards,
                .announcesStop = true});
}

void ScrollViewPro::moveComplete() {
    const float target = FitsWindow() ? angleMax : Maths::Clamp(_angle, LowerBound(), angleMax);
    // A list that fits its window moves to 0 in any case; a longer one moves only if it stands
    // beyond an end.
    if (FitsWindow() || target != _angle) StartControlledMove({target, dragBackTime});
}

void ScrollViewPro::resetCurAngle() {
    // The items repeat with this period, so the jump is not seen.
    const float period = angleSpace * static_cast<float>(_maxNum);
    if (period <= 0) return;
    // `fmod` keeps the sign, so a positive rest is moved down by a period. The result lies above
    // -period and up to 0: with a period of 600, 30 becomes -570 and -630 becomes -30.
    const float rest = std::fmod(_realAngle, period);
    _realAngle = _angle = rest > 0 ? rest - period : rest;
}

void ScrollViewPro::nearComplete() {
    const bool measures = type == DragCycleGroupType::NormalList && angleSpace > 0;
    // A `NormalList` reports the item nearest to the front: -130 at 60 degrees an item rounds to 2
    // steps, so 3. Other layouts report `curIndex`, which was set when the move was aimed.
    onStopMove.Invoke(measures ? Maths::RoundToInt(std::nearbyint(-_realAngle / angleSpace) + 1) : curIndex);
}

int ScrollViewPro::IndexInFrontAt(float angle) const {
    // A whole number of items must not fall short of itself by rounding.
    constexpr float kRoundingSlack = 1e-3f;
    // At -180 with 60 degrees an item this gives 4, and at -130 it gives 3. Without spacing there
    // is no item in front, so 0.
    return angleSpace > 0 ? Maths::FloorToInt(1 - angle / angleSpace + kRoundingSlack) : 0;
}
