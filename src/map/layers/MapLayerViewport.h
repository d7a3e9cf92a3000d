#pragma once

#include "engine/maths/Rect.h"

namespace Qelt::Map {

/// Lets a layer ignore small moves of the viewport. Stores a larger and a smaller rectangle around the viewport's
/// centre. The layer shows the objects in the larger rectangle. The layer needs no update while the viewport is inside
/// the larger rectangle and contains the smaller one.
class MapLayerViewport {
public:
    enum class Change { None, Shrunk, PassedOutline };

    /// At first, the rectangles' sides are `offset` away from the viewport's sides. After each change, they are only
    /// `offset` / 2 away, and the rectangles' sizes are clamped to `minSize` and `maxSize`.
    MapLayerViewport(const Rect& viewport, Vector2 offset, Vector2 minSize, Vector2 maxSize);

    /// Unless the result is `None`, places both rectangles around the new viewport.
    Change Update(const Rect& newViewport);
    void OnDestroy() {}

    const Rect& outerViewport() const { return outer_; }
    const Rect& innerViewport() const { return inner_; }

    // The rectangles before the last change.

    const Rect& lastOuterViewport() const { return lastOuter_; }
    const Rect& lastInnerViewport() const { return lastInner_; }

private:
    Rect Around(const Rect& viewport, Vector2 growth) const;

    Rect outer_;
    Rect inner_;
    Rect lastOuter_;
    Rect lastInner_;
    Vector2 offset_;
    Vector2 minSize_;
    Vector2 maxSize_;
};

}  // namespace Qelt::Map
