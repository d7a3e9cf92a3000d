#pragma once

#include "engine/ui/pointer/PointerEvent.h"

// A component hears the pointer by also deriving from some of these. An event goes to the front-most graphic under the
// pointer or, if that object has no enabled handler of the kind, to the nearest ancestor that has; there every such
// handler gets it. One touch sends, in this order: deselect, press, drag begin, drags, release, click or drop, drag
// end, exit.

class PressHandler {
public:
    virtual void WhenPressed(const PointerEvent& event) = 0;
    /// Goes to the pressed object wherever the pointer is, and early when another object takes the touch as its drag.
    virtual void WhenReleased(const PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

class ClickHandler {
public:
    /// Pressed and released over this object, also after a drag of its own: `dragging` is then still set.
    virtual void WhenClicked(const PointerEvent& event) = 0;

protected:
    ~ClickHandler() = default;
};

/// Every object around the graphic under the pointer hears these, not only the nearest.
class HoverHandler {
public:
    virtual void WhenPointerEntered(const PointerEvent&) {}
    virtual void WhenPointerLeft(const PointerEvent& event) = 0;

protected:
    ~HoverHandler() = default;
};

class DragHandler {
public:
    /// At the press that may become this object's drag.
    virtual void WhenDragPossible(const PointerEvent&) {}
    /// Asked at the press. Without patience the drag begins at the first movement, however small.
    virtual bool WaitsForClearMovement() const { return true; }
    virtual void WhenDragBegan(const PointerEvent&) {}
    virtual void WhenDragged(const PointerEvent&) {}
    virtual void WhenDragEnded(const PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

class DropHandler {
public:
    /// Another object's drag ended over this one.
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

/// Lets the pointer pass through its object and everything below it, wherever it says no.
class HitFilter {
public:
    virtual bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) = 0;

protected:
    ~HitFilter() = default;
};
