#pragma once

#include "engine/ui/controls/ScrollArea.h"
#include "ui/input/PointerListener.h"

namespace Qelt {

class ScrollRectFilter;

/// Turns all pointer events of its object into named events, and adds a long press, which swallows the click after it.
/// It takes the object's drags; a list named "scroll_view" three levels up gets them too.
class EventTriggerListener : public PointerListener, public DragHandler, public HoverHandler {
public:
    enum class LongPressEventState { Invalid, Ready, InProgress, Interupt, End };

    static void Describe(Fields& fields);
    /// The object's listener; one is added when it has none.
    static Ref<EventTriggerListener> Get(Ref<SceneObject> object);

    /// Game seconds from the press.
    float LongPressBeginTime = 0.3f;
    /// Game seconds from the press.
    float LongPressEndTime = 1;
    /// From 0 at the beginning to 1 at the end.
    float LongPressProgress = 0;
    /// When set, it decides what becomes of presses, clicks and drags.
    Ref<ScrollRectFilter> SRFilter;
    /// A list that shares this object's drags.
    Ref<ScrollArea> rect;

    UIEvent& onBeginDrag() { return onBeginDrag_; }
    UIEvent& onDrag() { return onDrag_; }
    UIEvent& onEndDrag() { return onEndDrag_; }
    /// Long presses are noticed only once one of their four events was asked for. Each carries the data of the press.
    UIEvent& onLongPressBegin() { return LongPress().onBegin; }
    UIEvent& onLongPressInProgress() { return LongPress().onProgress; }
    UIEvent& onLongPressInterupt() { return LongPress().onInterrupt; }
    UIEvent& onLongPressEnd() { return LongPress().onEnd; }

    /// The long-press events have no names.
    UIEvent* GetUIEventByType(std::string_view eventType) override;
    /// Null for the two selection types.
    UIEvent* GetUIEventByType(EventTriggerType eventType);
    using PointerListener::AddListener;
    using PointerListener::RemoveListener;
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler);
    void RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler);

    bool IsPressd() const { return pressed_; }
    void ReadyLongPress(const PointerEvent& data);
    void InteruptLongPress();
    /// The long press's step of one frame.
    void ProcessLongPressEvent();
    /// Without a filter, takes the nearest one at or above the object.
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
        /// From its beginning to the next press.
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
    /// The latest step of a drag that is under way. Its end never reaches a listener that was switched off.
    std::optional<PointerEvent> drag_;
};

}  // namespace Qelt
