#pragma once

#include "engine/ui/UiComponent.h"

/// Keeps the aspect ratio that its rect has in the first frame. If both sides change, the height follows the width.
class UISizeRelateLock final : public UiComponent {
private:
    void FirstFrame() override;
    void EachFrame() override;

    Vector2 seenSize_;
    /// Width divided by height; 0 if either is 0.
    float ratio_ = 0;
};
