#pragma once

#include "engine/ui/controls/ScrollArea.h"

/// A joystick. The content can be dragged as far from the centre as the area is wide, and returns to the centre when it
/// is released.
class ScrollCircle final : public ScrollArea {
public:
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    void FirstFrame() override { radius_ = GetRect().Size().x; }
    void WhenDisabled() override;

    float radius_ = 0;
};
