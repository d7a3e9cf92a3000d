#pragma once

#include "engine/ui/pointer/PointerEvent.h"

/// Lets the drag handlers of its object take over drags that begin on a handler further down, as a list does with
/// those along it. What was pressed then hears nothing of the drag, and gets no click.
class DragClaimer {
public:
    /// Asked of the nearest claimer above the pressed object, once, when the pointer has moved far enough.
    virtual bool ClaimsDrag(const PointerEvent& event) = 0;

protected:
    ~DragClaimer() = default;
};
