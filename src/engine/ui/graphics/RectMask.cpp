/*
 * Tests pointer hits against the rect and tells the canvas when the rect is resized.
 */
#include "engine/ui/graphics/RectMask.h"

#include "engine/ui/canvas/Canvas.h"

REGISTER_TYPE(RectMask);

bool RectMask::AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) {
    return GetRect().Contains(screenPoint, camera);
}

void RectMask::WhenResized() { Canvas::MarkChanged(Owner()); }
