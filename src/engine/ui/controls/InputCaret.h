#pragma once

#include <vector>

#include "engine/ui/graphics/Graphic.h"

/// Draws the caret or the selection of the focused input field over its label.
class InputCaret : public Graphic {
public:
    /// Returns the caret below `label`, or creates it. The caret draws in the label's local coordinates.
    static Ref<InputCaret> Over(UiComponent& label);

    void ShowCaret(Rect place, Color color);
    void ShowSelection(std::vector<Rect> areas, Color color);
    bool SnapsToPixels() const override { return true; }

protected:
    void BuildMesh(UiMesh& mesh) override;
    void EachFrame() override;

private:
    std::vector<Rect> areas_;
    /// In unscaled time, so that the caret also blinks while the game is paused. Empty while a selection is shown.
    std::optional<double> blinkingSince_;
};
