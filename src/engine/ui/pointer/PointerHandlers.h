#pragma once

#include "engine/ui/pointer/PointerEvent.h"

// To receive pointer events, a component derives from these interfaces. The pointer hits the front-most graphic. If the
// graphic's object has no enabled handler for an event, the nearest ancestor that has one receives the event. If an
// object has several handlers, all are called. Drags and the release are sent even if the pointer has left the object.
//
// The order of the events of one touch is: enter, deselect, press, drag begin, drags, release, click or drop, drag end,
// exit.

class PressHandler {
public:
    virtual void WhenPressed(const PointerEvent& event) = 0;
    /// Called when the touch ends, even if the pointer has left the object. Called earlier if the touch begins to drag
    /// another object, for example a scroll view.
    virtual void WhenReleased(const PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

class ClickHandler {
public:
    /// Called if the pointer was pressed and released over this object. If this object was dragged in between,
    /// `event.dragging` is true. Not called if another object was dragged.
    virtual void WhenClicked(const PointerEvent& event) = 0;

protected:
    ~ClickHandler() = default;
};

/// These events are sent to the object under the pointer and to all its ancestors, not only to the nearest handler.
class HoverHandler {
public:
    virtual void WhenPointerEntered(const PointerEvent&) {}
    virtual void WhenPointerLeft(const PointerEvent& event) = 0;

protected:
    ~HoverHandler() = default;
};

class DragHandler {
public:
    /// Called at a press that may become a drag of this object.
    virtual void WhenDragPossible(const PointerEvent&) {}
    /// If false, the drag begins at the first movement, however small.
    virtual bool HasDragThreshold() const { return true; }
    virtual void WhenDragBegan(const PointerEvent&) {}
    virtual void WhenDragged(const PointerEvent&) {}
    virtual void WhenDragEnded(const PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

class DropHandler {
public:
    /// Called if a dragged object is released over this object. Not called if the release counts as a click.
    virtual void WhenDroppedOn(const PointerEvent& event) = 0;

protected:
    ~DropHandler() = default;
};

class WheelHandler {
public:
    virtual void WhenWheelTurned(const PointerEvent& event) = 0;

protected:
    ~WheelHandler() = default;
};

class SelectHandler {
public:
    virtual void WhenSelected(const SelectionEvent& event) = 0;
    virtual void WhenDeselected(const SelectionEvent& event) = 0;

protected:
    ~SelectHandler() = default;
};

/// If `AcceptsHit` returns false, the pointer hits neither the object nor its descendants.
class HitFilter {
public:
    virtual bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) = 0;

protected:
    ~HitFilter() = default;
};
