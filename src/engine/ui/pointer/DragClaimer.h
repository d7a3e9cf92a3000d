#pragma once

#include "engine/ui/pointer/PointerEvent.h"

/// The interface of components that can take over drags of objects below them. For example, a list takes over the drags
/// along its direction. The pressed object then receives neither the drag nor a click.
class DragClaimer {
public:
    /// Called when a drag is about to begin, on the nearest claimer above the object that would be dragged. Returns
    /// true to take over the drag.
    virtual bool ClaimsDrag(const PointerEvent& event) = 0;

protected:
    ~DragClaimer() = default;
};
