/*
 * Tracks two rectangles around the viewport, so that a layer only updates after a sufficiently
 * large move or resize.
 */
#include "map/layers/MapLayerViewport.h"

#include <utility>

#include "map/geometry/Boxes.h"
#include "map/geometry/Intersections.h"

namespace Qelt::Map {

MapLayerViewport::MapLayerViewport(const Rect& viewport, Vector2 offset, Vector2 minSize, Vector2 maxSize)
    : outer_(Rect::FromMinSize(viewport.Min() - offset, viewport.Size() + offset * 2)),
      inner_(Rect::FromMinSize(viewport.Min() + offset, viewport.Size() - offset * 2)),
      lastOuter_(outer_),
      lastInner_(inner_),
      offset_(offset),
      minSize_(minSize),
      maxSize_(maxSize) {}

MapLayerViewport::Change MapLayerViewport::Update(const Rect& newViewport) {
    const bool staysInside = Utils::FullContains(outer_, newViewport);
    if (staysInside && Utils::FullContains(newViewport, inner_)) return Change::None;
    lastOuter_ = std::exchange(outer_, Around(newViewport, offset_));
    lastInner_ = std::exchange(inner_, Around(newViewport, -offset_));
    // `staysInside` refers to the outer rectangle before its replacement, so `Shrunk` means that
    // only the inner rectangle was no longer covered.
    return staysInside ? Change::Shrunk : Change::PassedOutline;
}

// A width of 100 with a growth of 10 becomes 110 before clamping. The minimum is applied last, so
// it wins over a smaller maximum.
Rect MapLayerViewport::Around(const Rect& viewport, Vector2 growth) const {
    return Utils::RectAround(viewport.Center(), Max(minSize_, Min(maxSize_, viewport.Size() + growth)));
}

}  // namespace Qelt::Map
