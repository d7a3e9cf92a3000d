#pragma once

#include "engine/maths/Rect.h"

namespace Qelt::Map {

/// Lets a layer ignore small moves of the viewport. The outer rectangle is larger than the viewport, and the inner
/// rectangle is smaller. The layer shows the objects in the outer rectangle. The layer needs an update only if the
/// viewport extends beyond the outer rectangle, or no longer contains the whole inner rectangle.
class MapLayerViewport {
public:
    enum class Change { None, Shrunk, PassedOutline };

    /// The constructor places the rectangles' sides at a distance of `offset` from the viewport's sides. `Update` uses
    /// half of `offset` as the distance, and clamps the rectangles' sizes to `minSize` and `maxSize`.
    MapLayerViewport(const Rect& viewport, Vector2 offset, Vector2 minSize, Vector2 maxSize);

    /// Unless the result is `None`, centres both rectangles on the new viewport.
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
