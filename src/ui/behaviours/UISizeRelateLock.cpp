/*
 * Compares the size with the last seen one in each frame and recomputes the other side from the
 * one that changed.
 */
#include "ui/behaviours/UISizeRelateLock.h"

REGISTER_TYPE(UISizeRelateLock);

void UISizeRelateLock::FirstFrame() {
    seenSize_ = GetRect().Size();
    // A rect of 200 by 100 gives 2, so a new width of 300 leads to a height of 150.
    if (seenSize_.y > 0) ratio_ = seenSize_.x / seenSize_.y;
}

void UISizeRelateLock::EachFrame() {
    if (ratio_ == 0) return;
    const Vector2 size = GetRect().Size();
    if (size.x != seenSize_.x)
        GetRect().SetSize(1, size.x / ratio_);
    else if (size.y != seenSize_.y)
        GetRect().SetSize(0, size.y * ratio_);
    // Reads the size again, so that the correction does not count as a change in the next frame.
    seenSize_ = GetRect().Size();
}
