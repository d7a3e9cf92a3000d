#pragma once

#include "engine/ui/controls/ScrollArea.h"
#include "ui/input/PointerListener.h"

namespace Qelt {

class ScrollRectFilter;

/// Reports presses, clicks, drags, drops, selections and long presses of its object. A long press suppresses the click
/// that follows it. Drags are also forwarded to a scroll area named "scroll_view" three levels above the object.
class EventTriggerListener : public PointerListener, public DragHandler, public HoverHandler {
public:
    enum class LongPressEventState { Invalid, Ready, InProgress, Interupt, End };

    static void Describe(Fields& fields);
    /// Returns the object's listener. Adds one if it is missing.
    static Ref<EventTriggerListener> Get(Ref<SceneObject> object);

    /// A long press begins when the press has lasted for this many seconds of game time.
    float LongPressBeginTime = 0.3f;
    /// A long press ends when the press has lasted for this many seconds of game time.
    float LongPressEndTime = 1;
    /// The progress of the long press: 0 at `LongPressBeginTime`, 1 at `LongPressEndTime`.
    float LongPressProgress = 0;
    /// The filter of the scrolling list that contains this object, if any. The filter decides which drags scroll the
    /// list, and which clicks and drags are reported. With a filter, `onDown` is not invoked.
    Ref<ScrollRectFilter> SRFilter;
    /// A scroll area that also receives this object's drags.
    Ref<ScrollArea> rect;

    UIEvent& onBeginDrag() { return onBeginDrag_; }
    UIEvent& onDrag() { return onDrag_; }
    UIEvent& onEndDrag() { return onEndDrag_; }
    // Long presses are detected only after one of the following four functions has been called. The handlers receive
    // the event of the press.

    UIEvent& onLongPressBegin() { return LongPress().onBegin; }
    UIEvent& onLongPressInProgress() { return LongPress().onProgress; }
    UIEvent& onLongPressInterupt() { return LongPress().onInterrupt; }
    UIEvent& onLongPressEnd() { return LongPress().onEnd; }

    /// Returns null for the long-press events.
    UIEvent* GetUIEventByType(std::string_view eventType) override;
    /// Returns null for `Select` and `Deselect`.
    UIEvent* GetUIEventByType(EventTriggerType eventType);
    using PointerListener::AddListener;
    using PointerListener::RemoveListener;
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler);
    void RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler);

    bool IsPressd() const { return pressed_; }
    void ReadyLongPress(const PointerEvent& data);
    void InteruptLongPress();
    void ProcessLongPressEvent();
    /// If `SRFilter` is not set, uses the nearest filter on the object or above it.
    void Reset();

    void WhenPressed(const PointerEvent& data) override;
    void WhenReleased(const PointerEvent& data) override;
    void WhenClicked(const PointerEvent& data) override;
    void WhenDragBegan(const PointerEvent& data) override;
    void WhenDragged(const PointerEvent& data) override;
    void WhenDragEnded(const PointerEvent& data) override;
    void WhenPointerLeft(const PointerEvent&) override { InteruptLongPress(); }

protected:
    void FirstFrame() override;
    void EachFrame() override { ProcessLongPressEvent(); }
    void WhenDisabled() override;

private:
    struct LongPressing {
        UIEvent onBegin;
        UIEvent onProgress;
        UIEvent onInterrupt;
        UIEvent onEnd;
        LongPressEventState state = LongPressEventState::Invalid;
        /// True from the beginning of a long press to the next press.
        bool triggered = false;
        double pressTime = 0;
        PointerEvent press;
    };

    LongPressing& LongPress();
    void AdvanceLongPress(LongPressEventState next, const UIEvent& event);
    void PassDrag(EventTriggerType step, const PointerEvent& data);

    UIEvent onBeginDrag_;
    UIEvent onDrag_;
    UIEvent onEndDrag_;
    std::unique_ptr<LongPressing> longPress_;
    bool pressed_ = false;
    /// The last event of the current drag, if any. `WhenDisabled` ends the drag with this event, because a disabled
    /// listener does not receive the end of the drag.
    std::optional<PointerEvent> drag_;
};

}  // namespace Qelt
