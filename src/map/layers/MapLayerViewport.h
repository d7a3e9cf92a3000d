#pragma once

#include "engine/maths/Rect.h"

namespace Qelt::Map {

/// Spares a layer the small moves of the viewport: nothing is to be done while that stays between an outer and an inner
/// rectangle. The layer shows what lies in the outer one.
class MapLayerViewport {
public:
    enum class Change { None, Shrunk, PassedOutline };

    /// The first rectangles lie a whole `offset` from each edge, the later ones half of it.
    MapLayerViewport(const Rect& viewport, Vector2 offset, Vector2 minSize, Vector2 maxSize);

    /// With any change both rectangles are laid anew around the viewport.
    Change Update(const Rect& newViewport);
    /// It holds nothing.
    void OnDestroy() {}

    const Rect& outerViewport() const { return outer_; }
    const Rect& innerViewport() const { return inner_; }
    // Before the latest change.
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
