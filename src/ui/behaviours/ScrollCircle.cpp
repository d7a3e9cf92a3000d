#include "ui/behaviours/ScrollCircle.h"

#include "engine/maths/VectorMaths.h"

REGISTER_TYPE(ScrollCircle);

void ScrollCircle::WhenDragged(const PointerEvent& event) {
    ScrollArea::WhenDragged(event);
    if (content) content->SetAnchoredPosition(ClampLength(content->AnchoredPosition(), radius_));
}

void ScrollCircle::WhenDragEnded(const PointerEvent& event) {
    ScrollArea::WhenDragEnded(event);
    // Another finger may still drag the content.
    if (IsDragged()) return;
    // Otherwise the velocity of the drag would move the content away from the centre again.
    velocity = Vector2::Zero();
    if (content) content->SetAnchoredPosition(Vector2::Zero());
}

void ScrollCircle::WhenDisabled() {
    ScrollArea::WhenDisabled();
    if (content) content->SetAnchoredPosition(Vector2::Zero());
}
