/*
 * Decides whether a drag on a list item scrolls the list or reaches the item, and whether a click
 * counts. Listeners send their events to `FilterEvent`. `Down` records the time and clears the
 * drag flag, and `Click` checks both. `BeginDrag` picks the receiver for its pointer, and the
 * later steps follow that choice.
 */
#include "ui/input/ScrollRectFilter.h"

#include "engine/loop/Time.h"
#include "ui/input/EventTriggerListener.h"

namespace Qelt {

REGISTER_TYPE(ScrollRectFilter);

void ScrollRectFilter::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("m_kScrollRect", &ScrollRectFilter::m_kScrollRect);
    fields.Field("m_fClickableTime", &ScrollRectFilter::m_fClickableTime);
    fields.Field("m_bVertical", &ScrollRectFilter::m_bVertical);
}

void ScrollRectFilter::FilterEvent(EventTriggerType kind, EventTriggerListener& listener, const PointerEvent& data) {
    switch (kind) {
        case EventTriggerType::Down:
            draggedSincePress_ = false;
            pressTime_ = Time::GameSeconds();
            return;
        case EventTriggerType::Click:
            // A press of exactly `m_fClickableTime` seconds is already too long.
            if (draggedSincePress_ || Time::GameSeconds() - pressTime_ >= m_fClickableTime) return;
            return listener.onClick().Invoke(listener.Owner(), data);
        case EventTriggerType::BeginDrag:
            draggedSincePress_ = true;
            // Decided once per drag, so that a change of direction does not leave the receiver
            // without an end.
            scrolling_[data.pointerId] = RunsAlongList(data);
            [[fallthrough]];
        case EventTriggerType::Drag:
        case EventTriggerType::EndDrag:
            if (scrolling_[data.pointerId]) return Scroll(kind, data);
            return listener.GetUIEventByType(kind)->Invoke(listener.Owner(), data);
        default: return;
    }
}

void ScrollRectFilter::AbandonDrag(const PointerEvent& data) {
    // Needed only if the list was receiving the drag.
    if (scrolling_[data.pointerId] && m_kScrollRect) m_kScrollRect->WhenDragEnded(data);
}

bool ScrollRectFilter::RunsAlongList(const PointerEvent& data) const {
    const Vector2 way = data.pressPosition - data.position;
    // In a vertical list, a move of (3, -10) scrolls, because 3 < 10, while (10, 3) goes to the
    // item. Equal distances go to the item in both modes.
    return m_bVertical ? std::abs(way.x) < std::abs(way.y) : std::abs(way.x) > std::abs(way.y);
}

void ScrollRectFilter::Scroll(EventTriggerType step, const PointerEvent& data) {
    if (step == EventTriggerType::BeginDrag) m_kScrollRect->WhenDragBegan(data);
    if (step == EventTriggerType::Drag) m_kScrollRect->WhenDragged(data);
    if (step == EventTriggerType::EndDrag) m_kScrollRect->WhenDragEnded(data);
}

}  // namespace Qelt
