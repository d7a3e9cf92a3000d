#pragma once

#include "engine/ui/UiComponent.h"

/// Keeps the shape that its rect has in its first frame: when one side changes the other follows. The width wins.
class UISizeRelateLock final : public UiComponent {
private:
    void FirstFrame() override;
    void EachFrame() override;

    Vector2 seenSize_;
    /// Width by height; 0 for a rect without either.
    float ratio_ = 0;
};
