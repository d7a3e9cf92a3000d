#pragma once

#include "engine/ui/controls/ScrollArea.h"

/// A joystick: its content gets as far from the middle as the area is wide, and goes back there when let go.
class ScrollCircle final : public ScrollArea {
public:
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    void FirstFrame() override { radius_ = GetRect().Size().x; }

    float radius_ = 0;
};
