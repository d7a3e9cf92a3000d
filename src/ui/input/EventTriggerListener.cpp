/*
 * Turns pointer callbacks and a check in each frame into the events of one object. Presses, clicks
 * and drags pass through `SRFilter` if it is set; drags also go to `rect`. Long presses are a
 * small state machine: a press sets `Ready`, and `ProcessLongPressEvent` moves on to `InProgress`
 * and `End`, invoking the events on the way. A release, a drag or leaving the object only changes
 * the state, and the next `ProcessLongPressEvent` reports the interruption.
 */
#include "ui/input/EventTriggerListener.h"

#include "engine/loop/Time.h"
#include "ui/input/ScrollRectFilter.h"

namespace Qelt {

REGISTER_TYPE(EventTriggerListener);

using enum EventTriggerListener::LongPressEventState;

void EventTriggerListener::Describe(Fields& fields) {
    PointerListener::Describe(fields);
    fields.Field("LongPressBeginTime", &EventTriggerListener::LongPressBeginTime);
    fields.Field("LongPressEndTime", &EventTriggerListener::LongPressEndTime);
    fields.Field("SRFilter", &EventTriggerListener::SRFilter);
}

Ref<EventTriggerListener> EventTriggerListener::Get(Ref<SceneObject> object) {
    return object->GetOrAddComponent<EventTriggerListener>();
}

UIEvent* EventTriggerListener::GetUIEventByType(std::string_view eventType) {
    if (eventType == "onBeginDrag") return &onBeginDrag_;
    if (eventType == "onDrag") return &onDrag_;
    if (eventType == "onEndDrag") return &onEndDrag_;
    return PointerListener::GetUIEventByType(eventType);
}

UIEvent* EventTriggerListener::GetUIEventByType(EventTriggerType eventType) {
    switch (eventType) {
        case EventTriggerType::Up: return &onUp();
        case EventTriggerType::Down: return &onDown();
        case EventTriggerType::Click: return &onClick();
        case EventTriggerType::BeginDrag: return &onBeginDrag();
        case EventTriggerType::Drag: return &onDrag();
        case EventTriggerType::EndDrag: return &onEndDrag();
        // The long-press accessors create `longPress_` if it is missing, so even a lookup for
        // `RemoveListener` switches the detection on.
        case EventTriggerType::LongPressBegin: return &onLongPressBegin();
        case EventTriggerType::LongPressInProgress: return &onLongPressInProgress();
        case EventTriggerType::LongPressInterupt: return &onLongPressInterupt();
        case EventTriggerType::LongPressEnd: return &onLongPressEnd();
        default: return nullptr;
    }
}

void EventTriggerListener::AddListener(EventTriggerType eventType, UIEvent::Listener handler) {
    AddTo(GetUIEventByType(eventType), EnumName(eventType), std::move(handler));
}

void EventTriggerListener::RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler) {
    RemoveFrom(GetUIEventByType(eventType), EnumName(eventType), handler);
}

void EventTriggerListener::ReadyLongPress(const PointerEvent& data) {
    if (!longPress_) return;
    longPress_->press = data;
    longPress_->pressTime = Time::GameSeconds();
    longPress_->state = Ready;
    // Cleared at the next press and not at the release, because `WhenClicked` still needs it to
    // suppress the click after a long press.
    longPress_->triggered = false;
    LongPressProgress = 0;
}

void EventTriggerListener::InteruptLongPress() {
    if (!longPress_) return;
    // A press that has not begun as a long press is dropped silently. One in progress becomes
    // `Interupt`, to be reported later. `End` is left alone, so that a release cannot swallow
    // `onLongPressEnd`.
    if (longPress_->state == Ready) longPress_->state = Invalid;
    if (longPress_->state == InProgress) longPress_->state = Interupt;
}

// Makes at most one step per call. With the default times, a press held for 0.2 s waits, at 0.35 s
// it begins, and at 0.65 s it reports a progress of (0.65 - 0.3) / 0.7 = 0.5. At 1 s the state
// becomes `End`, and the following call invokes `onEnd`. Even if one slow frame skips from 0.2 s
// to 1.5 s, `onBegin` still comes before `onEnd`.
void EventTriggerListener::ProcessLongPressEvent() {
    if (!longPress_) return;
    // Subtracts as `double` and only then narrows, so that short times stay exact after hours of
    // play.
    const auto held = static_cast<float>(Time::GameSeconds() - longPress_->pressTime);
    switch (longPress_->state) {
        case Invalid: return;
        case Interupt: return AdvanceLongPress(Invalid, longPress_->onInterrupt);
        case End: LongPressProgress = 1; return AdvanceLongPress(Invalid, longPress_->onEnd);
        case Ready:
            if (held < LongPressBeginTime) return;
            longPress_->triggered = true;
            return AdvanceLongPress(InProgress, longPress_->onBegin);
        case InProgress:
            if (held >= LongPressEndTime) {
                longPress_->state = End;
                return;
            }
            LongPressProgress = Maths::InverseLerp(LongPressBeginTime, LongPressEndTime, held);
            return AdvanceLongPress(InProgress, longPress_->onProgress);
    }
}

void EventTriggerListener::Reset() {
    if (!SRFilter) SRFilter = Owner().GetComponentAbove<ScrollRectFilter>();
}

void EventTriggerListener::WhenPressed(const PointerEvent& data) {
    if (SRFilter) {
        SRFilter->FilterEvent(EventTriggerType::Down, *this, data);
    } else {
        PointerListener::WhenPressed(data);
    }
    // A handler may have closed the panel. Then `WhenReleased` will not be called, so do not store the press.
    if (!IsRunning()) return;
    ReadyLongPress(data);
    pressed_ = true;
}

void EventTriggerListener::WhenReleased(const PointerEvent& data) {
    // Handlers of `onUp` still see `IsPressd()` as true, because the flag is cleared last.
    PointerListener::WhenReleased(data);
    InteruptLongPress();
    pressed_ = false;
}

void EventTriggerListener::WhenClicked(const PointerEvent& data) {
    if (longPress_ && longPress_->triggered) return;
    if (SRFilter) return SRFilter->FilterEvent(EventTriggerType::Click, *this, data);
    PointerListener::WhenClicked(data);
}

void EventTriggerListener::WhenDragBegan(const PointerEvent& data) {
    // Stored before the handlers run, so that `WhenDisabled` can end the drag if one of them
    // disables the listener.
    drag_ = data;
    if (rect) rect->WhenDragBegan(data);
    PassDrag(EventTriggerType::BeginDrag, data);
    InteruptLongPress();
}

void EventTriggerListener::WhenDragged(const PointerEvent& data) {
    // If the listener was disabled during this drag, `WhenDisabled` has already ended the drag. Ignore the later moves.
    if (!drag_) return;
    drag_ = data;
    if (rect) rect->WhenDragged(data);
    PassDrag(EventTriggerType::Drag, data);
}

void EventTriggerListener::WhenDragEnded(const PointerEvent& data) {
    // Cleared first, so that `WhenDisabled` does not end the drag a second time if a handler
    // disables the listener.
    drag_.reset();
    if (rect) rect->WhenDragEnded(data);
    PassDrag(EventTriggerType::EndDrag, data);
}

void EventTriggerListener::FirstFrame() {
    // The object's third ancestor. If its name matches, its scroll area replaces an earlier
    // `rect`, even with null if it has none.
    const Ref<SceneObject> list = Owner().Find("../../..");
    if (list && list->Name() == "scroll_view") rect = list->GetComponent<ScrollArea>();
}

void EventTriggerListener::WhenDisabled() {
    PointerListener::WhenDisabled();
    pressed_ = false;
    // Set to `Invalid` and not `Interupt`, so a long press cut off by disabling is not reported to
    // `onLongPressInterupt`.
    if (longPress_) longPress_->state = Invalid;

    // Emptied before the calls, so that the drag is ended only once. Only the scroll areas learn
    // of this end; `onEndDrag` is not invoked.
    const std::optional<PointerEvent> drag = std::exchange(drag_, std::nullopt);
    if (drag && rect) rect->WhenDragEnded(*drag);
    if (drag && SRFilter) SRFilter->AbandonDrag(*drag);
}

EventTriggerListener::LongPressing& EventTriggerListener::LongPress() {
    if (!longPress_) longPress_ = std::make_unique<LongPressing>();
    return *longPress_;
}

// Sets the state first, because the event's handlers may change the state.
void EventTriggerListener::AdvanceLongPress(LongPressEventState next, const UIEvent& event) {
    longPress_->state = next;
    TriggerEvent(event, longPress_->press);
}

void EventTriggerListener::PassDrag(EventTriggerType step, const PointerEvent& data) {
    if (SRFilter) return SRFilter->FilterEvent(step, *this, data);
    TriggerEvent(*GetUIEventByType(step), data);
}

}  // namespace Qelt
