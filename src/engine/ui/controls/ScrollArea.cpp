#include "engine/ui/controls/ScrollArea.h"

#include "engine/loop/Time.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/Pointer.h"

REGISTER_TYPE(ScrollArea);

namespace {

/// In canvas units per second. A slower fling stops.
constexpr float kLeastSpeed = 1;
/// In canvas units. If the content is pulled beyond its end by less than this, it is treated as being at the end.
constexpr float kLeastOverrun = 0.05f;
/// The rate, per second, at which `velocity` approaches the speed of the dragged content.
constexpr float kSpeedTracking = 20;
/// In seconds. Longer frames are divided, because a fast fling would otherwise move far beyond the end in one step.
constexpr float kLongestStep = 1.0f / 30;
/// In seconds. After a longer pause, for example of the whole process, the content continues as after this time.
constexpr float kLongestFrame = 1;
/// In seconds. If a drag has hardly moved the content after this time, the finger is resting.
constexpr float kNewDragSeconds = 0.3f;
constexpr float kStretchResistance = 0.55f;

/// Returns how far the content moves beyond its end. `pull` is the distance that it would move without resistance. The
/// resistance grows with the distance, so the result stays below `viewSize`.
float Stretched(float pull, float viewSize) {
    if (viewSize <= 0) return 0;
    return (1 - 1 / (std::abs(pull) * kStretchResistance / viewSize + 1)) * viewSize * Maths::Sign(pull);
}

}  // namespace

void ScrollArea::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("content", &ScrollArea::content);
    fields.Field("viewport", &ScrollArea::viewport);
    fields.Field("horizontalBar", &ScrollArea::horizontalBar);
    fields.Field("verticalBar", &ScrollArea::verticalBar);
    fields.Field("horizontal", &ScrollArea::horizontal);
    fields.Field("vertical", &ScrollArea::vertical);
    fields.Field("ends", &ScrollArea::ends);
    fields.Field("elasticity", &ScrollArea::elasticity);
    fields.Field("glide", &ScrollArea::glide);
    fields.Field("wheelStep", &ScrollArea::wheelStep);
    fields.Field("onValueChanged", &ScrollArea::onValueChanged);
}

Vector2 ScrollArea::NormalizedPosition() {
    const Rect bounds = ContentBounds();
    const Rect view = View().LocalRect();
    Vector2 position;
    for (const int axis : {0, 1}) {
        const float hidden = bounds.Size()[axis] - view.Size()[axis];
        if (hidden > kLeastOverrun) position[axis] = (view.Min() - bounds.Min())[axis] / hidden;
    }
    return position;
}

void ScrollArea::SetNormalizedPosition(int axis, float position) {
    if (!content || !std::isfinite(position)) return;
    Layout::RebuildDirty();
    const Rect bounds = ContentBounds();
    const Rect view = View().LocalRect();
    const float hidden = bounds.Size()[axis] - view.Size()[axis];
    Shift(axis, (view.Min() - bounds.Min())[axis] - position * hidden);
    velocity[axis] = 0;
}

UiRect& ScrollArea::View() { return viewport ? *viewport : GetRect(); }

Rect ScrollArea::ContentBounds() {
    if (!content) return View().LocalRect();
    // Use only the local transform of the content. A conversion through world space would add rounding errors, and
    // would fail while an object above is scaled to zero.
    const SceneObject& object = content->Owner();
    const Rect extent = ExtentOf(content->LocalRect(),
                                 Matrix4::Compose(object.LocalPosition(), object.LocalRotation(), object.LocalScale()));
    const Vector2 padding = Max(View().Size() - extent.Size(), Vector2::Zero());
    return Rect::FromMinSize(extent.Min() - Scale(padding, content->Pivot()), extent.Size() + padding);
}

void ScrollArea::WhenDragPossible(const PointerEvent&) { velocity = {}; }

void ScrollArea::WhenDragBegan(const PointerEvent& event) {
    // In slow frames, the pointer may already have moved much further than the threshold.
    const Vector2 start = MoveTowards(event.pressPosition, event.position, Pointer::kDragThreshold);
    const std::optional<Vector2> point = View().ScreenToLocal(start, event.pressCamera);
    if (!IsRunning() || !content || !point) return;
    draggingPointer_ = event.pointerId;
    isNewDrag_ = true;
    secondsAtStart_ = Time::UnscaledSeconds();
    pointerAtStart_ = *point;
    contentAtStart_ = contentBefore_ = content->AnchoredPosition();
}

void ScrollArea::WhenDragged(const PointerEvent& event) {
    const std::optional<Vector2> point = View().ScreenToLocal(event.position, event.pressCamera);
    if (draggingPointer_ != event.pointerId || !content || !point) return;
    const Vector2 wanted = contentAtStart_ + *point - pointerAtStart_ - content->AnchoredPosition();
    for (const int axis : {0, 1}) {
        if (!Scrolls(axis)) continue;
        const float back = CorrectionFor(axis, wanted[axis]);
        const float stretch = ends == ScrollEnds::Elastic ? Stretched(-back, View().Size()[axis]) : 0;
        Shift(axis, wanted[axis] + back + stretch);
    }
}

void ScrollArea::WhenDragEnded(const PointerEvent& event) {
    if (draggingPointer_ != event.pointerId) return;
    draggingPointer_.reset();
    // `LateInFrame` does not measure the frame of the release, which can contain most of a flick.
    if (isNewDrag_ && content) MeasureSpeed();
    // If the pointer has not moved in a long frame, it rested before its release, on average for half of the frame.
    const float rest = Time::UnscaledDelta() / 2 - kLongestStep;
    if (event.delta == Vector2::Zero()) velocity = Lerp(velocity, Vector2::Zero(), rest * kSpeedTracking);
}

void ScrollArea::WhenWheelTurned(const PointerEvent& event) {
    if (!content || IsDragged()) return;
    const Vector2 notches{vertical ? -event.wheel.x : event.wheel.y - event.wheel.x, -event.wheel.y};
    for (const int axis : {0, 1}) {
        const float step = notches[axis] * wheelStep;
        if (Scrolls(axis)) Shift(axis, step + CorrectionFor(axis, step));
    }
    velocity = {};
}

void ScrollArea::WhenEnabled() {
    if (horizontalBar) horizontalBar->onValueChanged.Add(Bind(this, &ScrollArea::FollowHorizontalBar));
    if (verticalBar) verticalBar->onValueChanged.Add(Bind(this, &ScrollArea::FollowVerticalBar));
}

void ScrollArea::WhenDisabled() {
    if (horizontalBar) horizontalBar->onValueChanged.Remove(Bind(this, &ScrollArea::FollowHorizontalBar));
    if (verticalBar) verticalBar->onValueChanged.Remove(Bind(this, &ScrollArea::FollowVerticalBar));
    draggingPointer_.reset();
    velocity = {};
}

void ScrollArea::LateInFrame() {
    if (!content) return;
    Layout::RebuildDirty();
    const float seconds = Time::UnscaledDelta();
    if (IsDragged()) {
        MeasureSpeed();
    } else if (!isNewDrag_) {
        for (float left = std::min(seconds, kLongestFrame); left > 0; left -= kLongestStep) {
            const float step = std::min(left, kLongestStep);
            if (horizontal) AdvanceMotion(0, step);
            if (vertical) AdvanceMotion(1, step);
        }
    }
    isNewDrag_ = isNewDrag_ && IsDragged() && Time::UnscaledSeconds() - secondsAtStart_ < kNewDragSeconds &&
                 Distance(content->AnchoredPosition(), contentAtStart_) < Pointer::kDragThreshold;
    contentBefore_ = content->AnchoredPosition();
    Report();
}

float ScrollArea::CorrectionFor(int axis, float shift) {
    if (ends == ScrollEnds::Free) return 0;
    const Rect bounds = ContentBounds();
    const Rect view = View().LocalRect();
    const float gapBefore = bounds.Min()[axis] + shift - view.Min()[axis];
    const float gapAfter = view.Max()[axis] - bounds.Max()[axis] - shift;
    return gapBefore > 0 ? -gapBefore : std::max(gapAfter, 0.0f);
}

void ScrollArea::Shift(int axis, float distance) {
    Vector2 position = content->AnchoredPosition();
    position[axis] += distance;
    content->SetAnchoredPosition(position);
}

void ScrollArea::MeasureSpeed() {
    const float seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    velocity = Lerp(velocity, (content->AnchoredPosition() - contentBefore_) / seconds, seconds * kSpeedTracking);
}

void ScrollArea::AdvanceMotion(int axis, float seconds) {
    float& speed = velocity[axis];
    const float back = CorrectionFor(axis, 0);
    if (ends == ScrollEnds::Elastic && std::abs(back) > kLeastOverrun) {
        return Shift(axis, Maths::SpringTowards(0, back, speed, elasticity, seconds));
    }
    speed *= std::pow(Maths::Clamp01(glide), seconds);
    if (std::abs(speed) < kLeastSpeed) speed = 0;
    const float step = speed * seconds;
    const float stop = ends == ScrollEnds::Clamped || speed == 0 ? CorrectionFor(axis, step) : 0;
    if (stop != 0) speed = 0;
    if (speed != 0 || std::abs(step + stop) > kLeastOverrun / 10) Shift(axis, step + stop);
}

void ScrollArea::Report() {
    const Rect bounds = ContentBounds();
    const Rect view = View().LocalRect();
    if (bounds == reportedBounds_ && view == reportedView_) return;
    reportedBounds_ = bounds;
    reportedView_ = view;

    const Vector2 position = NormalizedPosition();
    for (const int axis : {0, 1}) {
        const Ref<ScrollBar>& bar = axis == 0 ? horizontalBar : verticalBar;
        if (!bar || bounds.Size()[axis] <= 0) continue;
        bar->SetHandleSize((view.Size()[axis] - std::abs(CorrectionFor(axis, 0))) / bounds.Size()[axis]);
        bar->SetValueSilently(position[axis]);
    }
    onValueChanged.Invoke(position);
}
