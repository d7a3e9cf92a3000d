#pragma once

#include "engine/ui/pointer/PointerEvent.h"

/// Lets an object take over drags that begin on a handler below it. For example, a list takes the drags along its
/// direction. The object that was pressed then receives neither the drag nor a click.
class DragClaimer {
public:
    /// Called when a drag is about to begin, on the nearest claimer above the object that would be dragged. Must return
    /// true to take over the drag.
    virtual bool ClaimsDrag(const PointerEvent& event) = 0;

protected:
    ~DragClaimer() = default;
};
