/*
 * Converts pointer positions to fractions of a track and keeps the resulting value. A press or
 * drag goes through `ShareAt` to the derived class's `MoveHandleTo`, which calls `SetValue`;
 * `Allowed` then limits the value, and `ShowValue` places the parts with `Span`.
 */
#include "engine/ui/controls/TrackControl.h"

void TrackControl::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("handle", &TrackControl::handle);
    fields.Field("direction", &TrackControl::direction);
    fields.Field("value", &TrackControl::value_);
    fields.Field("onValueChanged", &TrackControl::onValueChanged);
}

void TrackControl::SetValue(float value) {
    const float before = value_;
    SetValueSilently(value);
    // Compares the values after `Allowed`, so dragging beyond the end of the track invokes no
    // further events.
    if (value_ != before) onValueChanged.Invoke(value_);
}

void TrackControl::SetValueSilently(float value) {
    // NaN is unequal even to itself, so once stored it would make `SetValue` invoke the event
    // every time.
    if (std::isnan(value)) return;
    value_ = Allowed(value);
    ShowValue();
}

void TrackControl::WhenPressed(const PointerEvent& event) {
    Selectable::WhenPressed(event);
    const std::optional<float> share = ShareAt(event);
    if (!IsUsable() || !share) return;
    const bool onHandle = handle && handle->Contains(event.position, event.pressCamera);
    // Keeps the handle from jumping when it is gripped off centre. With the centre at 0.5 and a
    // press at 0.53, the grip is 0.03, and a drag to 0.63 moves the centre to 0.6.
    grip_ = onHandle ? *share - HandleShare() : 0;
    if (!onHandle) MoveHandleTo(*share);
}

void TrackControl::WhenDragged(const PointerEvent& event) {
    const std::optional<float> share = ShareAt(event);
    if (IsUsable() && share) MoveHandleTo(*share - grip_);
}

Ref<UiRect> TrackControl::Track() const { return handle ? handle->ParentRect() : nullptr; }

void TrackControl::Span(UiRect& part, float from, float to) const {
    Anchors anchors = part.GetAnchors();
    // Mirrors and swaps the ends, so that the minimum stays below the maximum: 0.2 to 0.5 becomes
    // 0.5 to 0.8.
    anchors.min[Axis()] = IsReversed() ? 1 - to : from;
    anchors.max[Axis()] = IsReversed() ? 1 - from : to;
    part.SetAnchors(anchors);
}

void TrackControl::WhenEnabled() {
    Selectable::WhenEnabled();
    // Brings a value set through the described field into the allowed range and places the parts,
    // without an event.
    SetValueSilently(value_);
}

int TrackControl::Axis() const {
    return direction == TrackDirection::LeftToRight || direction == TrackDirection::RightToLeft ? 0 : 1;
}

bool TrackControl::IsReversed() const {
    return direction == TrackDirection::RightToLeft || direction == TrackDirection::TopToBottom;
}

std::optional<float> TrackControl::ShareAt(const PointerEvent& event) const {
    const Ref<UiRect> track = Track();
    // A track without length would cause a division by zero below.
    if (!track || track->Size()[Axis()] <= 0) return std::nullopt;
    const std::optional<Vector2> point = track->ScreenToLocal(event.position, event.pressCamera);
    if (!point) return std::nullopt;
    // Not clamped: a pointer outside the track gives less than 0 or more than 1. On a track from
    // -100 to 100, the point 50 gives 150 / 200 = 0.75, or 0.25 if reversed.
    const float share = (*point - track->LocalRect().Min())[Axis()] / track->Size()[Axis()];
    return IsReversed() ? 1 - share : share;
}
